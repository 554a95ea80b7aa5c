/*
 * Checks the page of a followed venue, from opening it by link to unfollowing, and the list of
 * follows that leads to it. Failures are arranged with `troubleNext` just before the step that
 * should meet them, and the step is then repeated or its rollback checked. Results are read both
 * from the page and from the app's `store`.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const address = '/subscriptions/0a11ce00-0000-4000-8000-000000000001Evenue-the-blue-room';
const followPage = () => app.page.locator('subscription-dashboard-page');
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);

test('opens the booking form from a link to a followed venue, above a page with all its sections', async () => {
  const { page } = app;
  await page.goto(`${address}?user=ann&type=booking`);
  await page.locator('booking-system-modal').getByRole('button', { name: 'Close' }).click();
  await page.locator('booking-system-modal').waitFor({ state: 'detached' });
  // The parameter has to leave the address once the form has opened, or a reload would open the
  // form again.
  equal(new URL(page.url()).searchParams.has('type'), false);
  // The selector fits the content only when no `.unseen` element is left in it, so the titles are
  // read after the last section has been reached.
  await scrollTo(page, 'subscription-dashboard-page ion-content:not(:has(.unseen))');
  deepEqual(await followPage().locator('h2.section-title').allInnerTexts(), [
    ...['Upcoming Bookings', 'Notifi\u00adcations', 'Your upcoming events', 'Loyalty', 'Weekly Events', 'Rewards'],
    ...['Your Offers', 'Feedback', 'Settings'],
  ]);
});

test('keeps notifications on if switching them off fails, and removes the page once unfollowed', async () => {
  const { page } = app;
  // Set before the page loads, so that the first request fails and 'Try Again' has something to
  // repair.
  await app.troubleNext('getSubscriber', { answer: 'error' });
  await page.goto(`${address}?user=ann`);
  await followPage().getByRole('button', { name: 'Try Again' }).click();
  await scrollTo(page, 'follow-settings ion-toggle');
  const notifications = followPage().getByRole('switch');
  await app.troubleNext('subscribeToFrom', { answer: 'error' });
  await notifications.click();
  await toast("We couldn't change your notifications").waitFor();
  // The switch must return to on and be usable again, since the backend never accepted the change.
  await followPage().getByRole('switch', { checked: true, disabled: false }).waitFor();

  await followPage().getByText('Unfollow').click();
  // The double click checks that an impatient user doesn't leave a second alert or modal behind,
  // which the count below would find.
  await page.locator('ion-alert').getByRole('button', { name: 'OK' }).dblclick();
  await page.waitForURL('**/subscriptions');
  // Waits for the loading indicator to appear before waiting for it to go; otherwise the second
  // wait could pass before it had come up.
  await page.locator('ion-loading').waitFor();
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  equal(await page.locator('ion-modal, ion-alert').count(), 0);
  await page.goto(address);
  await toast('This subscription cannot be found.').waitFor();
  await page.waitForURL('**/discover');
});

test("clears a venue's badge when its page opens, and removes the venue from the list once unfollowed", async () => {
  const { page } = app;
  const card = page.locator('follow-card', { hasText: 'Salt & Ember' });
  await page.goto('/subscriptions?user=ann');
  await card.waitFor();
  // Gives this one venue a badge of 2 directly in the store, so no real notifications are needed.
  await page.evaluate("store.updateCounter('subscriptions', 2, false, 'venue-salt-ember')");
  await card.getByText('2').waitFor();
  await card.click();
  await followPage().getByText('Zelk profile').click();
  await page.waitForFunction(`!store.getObject('counterStore').subscriptions.items[0].count`);

  // The name matches as part of a longer one, so a label such as 'Following' fits too.
  await page.locator('entity .top-row').getByRole('button', { name: 'Follow' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'Unsubscribe me' }).click();
  await page.waitForFunction(
    `!store.getList('userPlaces').items.some(({ entityId }) => entityId === 'venue-salt-ember')`,
  );
  await page.goBack();
  // Asks for a query right after `subscriptions`, as in the address the list was opened with. The
  // venue's own page has a slash there and would not match.
  await page.waitForURL(/subscriptions\?/);
  // Another venue must show first, since a list that is still empty would also hold no such card.
  await page.getByText('Skyline Nine').waitFor();
  equal(await card.count(), 0);
});
