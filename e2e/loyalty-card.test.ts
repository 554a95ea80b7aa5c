/*
 * Checks in a browser that the notifications of a loyalty card are switched off once although the
 * answer is lost, and that a link then offers to switch them on, but not again when they already
 * are.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('notifications are switched though the answer gets lost, and a link offers them once', async () => {
  const { page } = app;
  const card = '/loyalty/0a11ce00-0000-4000-8000-000000000001%23publisher-night-garden';
  // With `disabled: false`, the locator only matches when the switch can be used.
  const switched = (checked: boolean) => page.getByRole('switch', { name: 'Notifications', checked, disabled: false });
  await page.goto(`${card}?user=ann`);
  await app.troubleNext('toggleLoyaltyCardSNS', { answer: 'lost' });
  await switched(true).dblclick();
  await switched(false).waitFor();

  await page.goto(`${card}?subscribe-to-loyalty=true`);
  await page.getByText('Subscribe to Night Garden Bars').waitFor();
  await page.getByRole('button', { name: 'OK', exact: true }).tap();
  await switched(true).waitFor();
  equal(new URL(page.url()).search, '');

  await page.goto(`${card}?subscribe-to-loyalty=true`);
  await page.getByText('You are already subscribed!').waitFor();
});
