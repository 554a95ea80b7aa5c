/*
 * Plays through the saved-lists page of the account in a browser, with lists found by their
 * titles. The helpers look into `app.page` when they are called. `remove` swipes a row open and
 * presses its button, and leaves the confirmation, or the error, to the calling test. The first
 * test works online, and the second cuts off the GraphQL requests halfway, to check what the phone
 * has stored.
 */
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const row = (title: string) => app.page.locator('own-list-row, saved-list-row').filter({ hasText: title });
const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const openSavedLists = () => app.page.locator('ion-segment-button', { hasText: 'Saved Lists' }).tap();

async function remove(title: string): Promise<void> {
  await row(title).scrollIntoViewIfNeeded();
  // The swipe goes to page coordinates, so the row must be on screen before it is measured. With x
  // = 10, the touch starts at 350 and ends at 150.
  const { x, y } = (await row(title).boundingBox())!;
  await touch(app.page, { x: x + 340, y: y + 20, byX: -200 });
  const item = app.page.getByRole('listitem').filter({ hasText: title });
  await item.getByRole('button', { name: `Remove ${title}` }).dblclick();
}

test('creates, opens and removes lists, and removes a saved list that its owner has deleted', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/saved-items?user=ann');
  await openSavedLists();
  await row('Summer of the long tables').tap();
  await page.getByText('List Removed!').waitFor();
  await button('Okay').tap();
  await row('Summer of the long tables').waitFor({ state: 'detached' });

  await button('Create List').dblclick();
  await page.getByPlaceholder('List name...').fill('Rooftops');
  await button('Ok').tap();
  await row('Rooftops').tap();
  await page.waitForURL('**/user-saved-places/**');
  await page.goBack();
  await page.locator('user-saved-places').waitFor({ state: 'detached' });
  await remove('Rooftops');
  await button('Ok').tap();
  await row('Rooftops').waitFor({ state: 'detached' });
});

test('shows the user’s lists offline, even if the saved copies contain damaged items', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/saved-items?user=ann');
  await openSavedLists();
  await row('Chips first').waitFor();
  await page.route('**/graphql', (route) => route.abort());
  await remove('Chips first');
  await page.getByText('Unable to delete your list at the moment').waitFor();
  await page.evaluate(() => {
    for (const list of ['userPlacesLists', 'saved-items']) {
      const key = `CapacitorStorage.zelkstorage-list-${list}`;
      const copy = JSON.parse(localStorage[key]);
      // The damaged entries come first, so code that gave up at the first bad one would also lose
      // the intact lists behind it.
      copy.data.items.unshift(null, { id: 'of a former version' });
      localStorage[key] = JSON.stringify(copy);
    }
  });
  // The requests are still aborted, and this address names no user, so the lists must come from
  // the damaged copies.
  await page.goto('/tabs/tabs/account/saved-items');
  await row('Slow Sunday').waitFor();
  await openSavedLists();
  await row('Chips first').waitFor();
});
