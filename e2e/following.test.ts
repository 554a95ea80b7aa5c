/*
 * Tests the list of everything a user follows, as cards and as rows: searching, unfollowing by
 * swipe, starting from the cache and recovering from a failed load. What the page shows is
 * compared with the `Subscriber` records of the local backend. The locators read `app.page` when
 * called, so they also work on the guest's new phone.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const card = (name: string) => app.page.locator('follow-card', { hasText: name });
const row = (name: string) => app.page.locator('follow-row', { hasText: name });

/**
 * Swipes the row left by 200 pixels to uncover 'Remove', then confirms. The row must be visible
 * beforehand, as it has no bounding box otherwise. It first waits for a row that is still sliding
 * shut, because a second call can follow a failed one.
 */
async function unfollow(name: string): Promise<void> {
  await app.page.locator('.item-sliding-closing').waitFor({ state: 'detached' });
  const { x, y } = (await row(name).boundingBox())!;
  await touch(app.page, { x: x + 340, y: y + 20, byX: -200 });
  await row(name).getByRole('button', { name: 'Remove' }).dblclick();
  await button('OK').tap();
}

test('lists and searches everything that the user follows, except a closed venue', async () => {
  const { page } = app;
  await page.goto('/subscriptions?user=ann');
  await card('The Blue Room').waitFor();
  // The expected count comes from the backend's records, so it adapts when venues are added. One
  // is subtracted below for the closed venue.
  const follows = await storedRecords(app.backend, 'Subscriber');
  await page.getByPlaceholder('Search...').fill('second');
  await card('The Second Verse').waitFor();
  equal(await page.locator('follow-card').count(), 1);
  await page.getByPlaceholder('Search...').fill('');
  await card('The Blue Room').waitFor();
  equal(await page.locator('follow-card').count(), follows.length - 1);
  await card('The Second Verse').tap();
  await page.waitForURL(/subscriptions\/.+venue-/);
});

test('shows the cached list at once after a restart, and removes a venue only once it is unfollowed', async () => {
  const { page } = app;
  await page.goto('/subscriptions?user=ann');
  await button('Show as a list').tap();
  await row('The Blue Room').waitFor();
  // While the answer to `getUser` is held back, the row can only come from what the app cached.
  // Calling `answer` lets the request finish.
  const answer = await app.holdBack('getUser');
  await page.reload();
  await row('The Blue Room').waitFor();
  answer();

  await app.troubleNext('subscribeToFrom', { answer: 'error' });
  await unfollow('Skyline Nine');
  await page.getByText("We couldn't unfollow this").waitFor();
  // After the failed attempt the row must still be there; only the second attempt may remove it.
  await row('Skyline Nine').waitFor();
  await unfollow('Skyline Nine');
  await row('Skyline Nine').waitFor({ state: 'detached' });
  await page.waitForFunction(
    `!store.getList('userPlaces').items.some(({ entity }) => entity?.title === 'Skyline Nine')`,
  );
  // An ended follow stays on the backend as 'INACTIVE'. Exactly one such record shows that the
  // double click and the retry ended nothing else.
  const ended = (await storedRecords(app.backend, 'Subscriber')).filter(({ status }) => status === 'INACTIVE');
  deepEqual(
    ended.map(({ entityId }) => entityId),
    ['venue-skyline-nine'],
  );
});

test('retries after the list fails to load, and invites a guest to sign up', async () => {
  const { page } = app;
  await app.loseAll('subscriptions');
  await page.goto('/subscriptions?user=ann');
  await button('Try Again').waitFor();
  // Drops the blocked routes, so the next attempt reaches the backend.
  await page.unrouteAll();
  await app.tryAgain(card('The Blue Room'));

  const guest = await app.newPhone();
  await guest.goto('/subscriptions');
  await button('Sign up / Login').tap();
  await guest.locator('app-signup').waitFor();
});
