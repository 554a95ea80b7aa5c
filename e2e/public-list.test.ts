/*
 * Checks the page of a public list of places, which opens from an address, from a podcast card,
 * from the saved lists and as a modal. The tests cover what happens on return, after a failure,
 * for a guest who likes the list, and once the list is no longer public. The last test changes the
 * record in the backend between visits, so its steps build on each other and can't be reordered.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const list = () => app.page.locator('influencer-saved-places');
const title = 'Tables worth a haircut';

test('keeps a public list loaded when the user goes back to it, and counts another view', async () => {
  const { page } = app;
  // The request body is JSON that carries another JSON text as a string, so the quotes inside it
  // are escaped. The pattern therefore contains backslashes before the quotes.
  const nextVisit = () => page.waitForRequest((request) => !!request.postData()?.includes('\\"field\\":\\"views\\"'));
  const visited = nextVisit();
  await page.goto('/zododu/list/list-regulars?user=ann');
  await visited;
  // The second venue of this list has closed for good. The other venues must still show their own photos.
  const place = list().locator('entity-list-slot', { hasText: 'Foxglove' });
  await place.scrollIntoViewIfNeeded();
  await place.locator('img[src*="cocktail"]').waitFor();

  await place.getByText('Foxglove').click();
  await page.locator('entity h1', { hasText: 'Foxglove' }).waitFor();
  // Waits for a new request, created before going back so that it can't be missed. The first
  // promise is already fulfilled and would prove nothing about the second view.
  const visitedAgain = nextVisit();
  await page.goBack();
  await visitedAgain;
  await place.waitFor();
  // One call for two visits shows that the list stayed loaded, although its view was counted
  // again.
  equal(await app.callsOf('getPlaceCollection'), 1);
});

test('opens the list of a podcast, and closes it when one of its places is opened', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');
  await page.locator('podcast-slider-card').getByRole('button', { name: title }).click();
  await list().getByRole('heading', { name: title }).waitFor();
  await list().getByText('Otter & Thistle').click();
  await page.locator('entity h1', { hasText: 'Otter & Thistle' }).waitFor();
  equal(await list().count(), 0);
});

test('reports a list as deleted only if it no longer exists, and offers a retry after a failure', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/places?user=ann');
  await app.openModal('influencer-saved-places', { id: 'list-gone', isModal: true });
  // A list that is gone closes the modal with the answer 'DELETED', whereas the failed request
  // below must leave it open with a button to retry.
  await page.waitForFunction(`globalThis.answer === 'DELETED'`);
  await app.troubleNext('getPlaceCollection', { answer: 'error' });
  await app.openModal('influencer-saved-places', { id: 'list-mila-eats-first-1', isModal: true });
  await page.getByRole('button', { name: 'Try Again' }).click();
  await list().getByRole('heading', { level: 1 }).waitFor();
});

test('likes a list once a guest has tapped its heart twice and signed in', async () => {
  await app.page.goto('/zododu/list/list-mila-eats-first-1');
  const heart = (isLiked: boolean) => list().locator(`.top-row [aria-label=Like][aria-pressed=${isLiked}]`);
  // The second tap must not take the like back: after signing in, the heart has to be pressed, as
  // if the guest had tapped it once.
  await heart(false).dblclick();
  await app.signIn('ann');
  await heart(true).waitFor();
});

test('shows a list that is no longer public only to its members and from its podcast', async () => {
  const { page } = app;
  const id = 'list-mila-eats-first-1';
  const change = (changes: object) => changeRecord(app.backend, 'PlaceCollection', id, changes);
  // Waits for the notice first, because the count is taken immediately and would also be zero on a
  // page that is still loading. The title must not show through either.
  const isHidden = async () => {
    await page.getByText('This list is no longer public.').waitFor();
    equal(await page.getByText('Surprise').count(), 0);
  };
  const heading = () => list().getByRole('heading', { name: 'Surprise' }).waitFor();
  // The new title separates fresh data from what was known before. The row among the saved lists
  // is still found by the old title, while an opened list must show 'Surprise'.
  await change({ isPublic: 'false', title: 'Surprise' });
  await page.goto(`/zododu/list/${id}`);
  await isHidden();
  await page.goto(`/user-saved-places/${id}`);
  await isHidden();

  await page.goto('/tabs/tabs/account/saved-items?user=ann');
  await page.locator('ion-segment-button', { hasText: 'Saved Lists' }).tap();
  const saved = page.locator('saved-list-row', { hasText: title });
  await saved.tap();
  await isHidden();
  await list().locator('.top-row').getByRole('button', { name: 'Back' }).tap();
  await list().waitFor({ state: 'detached' });
  await change({ isPublic: 'true' });
  await saved.tap();
  await heading();

  await change({ isPublic: 'false' });
  await page.goto('/tabs?user=ann');
  await page.locator('podcast-slider-card').getByRole('button', { name: 'Surprise' }).click();
  await heading();
  await app.newPhone();
  // Uses `app.page` since `page` still refers to the page from before newPhone. The `list` helper
  // reads `app.page` on each call, so `heading` follows along. Mila sees the list by its plain
  // address, where Ann's saved row led to the notice.
  await app.page.goto(`/zododu/list/${id}?user=mila`);
  await heading();
});
