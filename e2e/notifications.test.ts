/*
 * Takes the list of missed notifications through seeding, opening, swiping, clearing and a reload
 * in one long test. The list is written straight into local storage, so no push has to arrive. The
 * steps depend on each other: what one step leaves in the list is what the next one checks.
 */
import { deepEqual } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const stored = `localStorage['CapacitorStorage.zelk-notifications-list']`;

const message = (body: string, received: string) => ({
  title: 'New message',
  body,
  received,
  read: false,
  route: ['place', 'venue-the-blue-room'],
  queryParams: { type: 'MESSAGE', id: 'blue', title: 'The Blue Room' },
});
/**
 * The two messages share a title, a route and an id and are shown as one row, so these three
 * entries give two rows.
 */
const pushes = [
  message('See you then', '2026-03-01T12:00:00Z'),
  message('The terrace is open', '2026-03-01T11:00:00Z'),
  { title: 'A gift', body: 'Your next coffee is on us', received: '2026-03-01T10:00:00Z', read: false },
];

test('opens and deletes missed notifications, which stay deleted after a restart', async () => {
  const { page } = app;
  const badge = page.locator('app-account ion-item', { hasText: 'Notifications' }).locator('ion-badge');
  const rows = page.locator('notifications ion-item-sliding');
  const messages = rows.filter({ hasText: 'New messages from The Blue Room' });
  const start = () => page.goto('/tabs/tabs/account?user=ann');
  const open = () => page.getByText('See all the notifications').click();

  // The script runs again on each page load. There, ??= keeps the list that the app has saved, so
  // the second start doesn't bring deleted entries back. The inner stringify makes the stored
  // JSON, the outer one a string literal for the script.
  await page.addInitScript(`if (self === top) ${stored} ??= ${JSON.stringify(JSON.stringify(pushes))}`);
  await start();
  await open();
  await messages.getByText('New', { exact: true }).waitFor();
  deepEqual(await rows.count(), 2);
  await messages.dblclick();
  await page.waitForURL('**/place/venue-the-blue-room?type=MESSAGE**');
  await page.goBack();
  await page.waitForURL('**/tabs/tabs/account?user=ann');

  await open();
  await rows.filter({ hasText: 'A gift' }).getByText('New', { exact: true }).waitFor();
  deepEqual(await messages.getByText('New', { exact: true }).count(), 0);
  await messages.click({ trial: true }); // waits until the modal has stopped moving
  const { x, y, width } = (await messages.boundingBox())!;
  // Swipes 140 pixels to the left to uncover the Delete button.
  await page.mouse.move(x + width - 60, y + 30);
  await page.mouse.down();
  await page.mouse.move(x + width - 200, y + 30, { steps: 12 });
  await page.mouse.up();
  await messages.getByRole('button', { name: 'Delete' }).click();
  await messages.waitFor({ state: 'detached' });
  deepEqual(await rows.count(), 1);

  // Makes the badge appear first, because its absence after the deletion would prove nothing
  // otherwise.
  await page.evaluate(`store.updateCounter('notifications', 1)`);
  await badge.waitFor({ state: 'attached' });
  await page.getByRole('button', { name: 'Delete all' }).click();
  await page.locator('notifications').waitFor({ state: 'detached' });
  deepEqual(await badge.count(), 0);

  await start();
  await open();
  await page.getByText('No notifications to see...').waitFor();
});
