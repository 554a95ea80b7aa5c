/*
 * Checks the offers a user has claimed: the saved list without a connection, removal that depends
 * on the backend's answer, and a link to one claim opened by a guest. Connection failures are made
 * by aborting the requests to `/graphql`, and `unroute` ends them. `remove` goes through the whole
 * removal, including the confirmation, and returns once the loading indicator is gone, whether or
 * not it worked.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const rows = () => app.page.locator('user-offer-card');
const row = (text: string) => rows().filter({ hasText: text });

async function remove(title: string): Promise<void> {
  // A row ignores touches while it slides shut.
  await app.page.locator('.item-sliding-closing').waitFor({ state: 'detached' });
  const { x, y } = (await row(title).boundingBox())!;
  await touch(app.page, { x: x + 340, y: y + 20, byX: -200 });
  await row(title).getByRole('button', { name: 'Remove' }).dblclick();
  await button('Yes').tap();
  // Waits for the indicator to appear before waiting for it to go. Otherwise, the second wait
  // could succeed before the removal has even begun.
  await app.page.locator('ion-loading').waitFor();
  await app.page.locator('ion-loading').waitFor({ state: 'detached' });
}

test('shows claimed offers offline, and removes one only after the backend has answered', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/offers?user=ann');
  await rows().first().waitFor();
  await page.route('**/graphql', (route) => route.abort());
  await remove('Two cocktails, one bill');
  await page.getByText('No answer yet. If it has worked, it leaves your list.').waitFor();
  await page.unroute('**/graphql');
  // The same offer can be removed again only because the failed attempt has left it in the list.
  await remove('Two cocktails, one bill');
  await row('Two cocktails, one bill').waitFor({ state: 'detached' });

  // Without a backend, this start has to rely on saved data, so it shows that the removal was
  // saved too.
  await page.route('**/graphql', (route) => route.abort());
  await page.goto('/tabs/tabs/account/offers');
  await row('A starter of your choice').waitFor();
  equal(await row('Two cocktails, one bill').count(), 0);
  await rows().last().scrollIntoViewIfNeeded();
  await button('Try Again').waitFor();
  await page.unroute('**/graphql');
  await app.tryAgain(row('Coffee for two'));
});

test('opens the linked claim after a guest has signed in', async () => {
  const { page } = app;
  // The claim's id is only in this address. It has to be remembered during the sign-in, as the
  // test doesn't open the link a second time.
  await page.goto('/tabs/tabs/account/offers?id=claim-2');
  await button('Sign up / Login').tap();
  await app.signIn('ann');
  await page.locator('user-offer-page').waitFor();
  await rows().first().waitFor();
});
