import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const rows = () => app.page.locator('own-tickets ion-item');
const code = () => app.page.locator('individual-ticket').getByRole('img', { name: /^QR code ZT-DEMO-\d+$/ });

test('a ticket opens at the door, where the app starts without getting an answer', async () => {
  const { page } = app;
  await page.goto('/tickets?user=ann');
  await rows().first().waitFor();
  await page.route('**/graphql', () => undefined);

  await page.goto('/tickets');
  await rows().filter({ hasText: 'Thandi Mokoena' }).tap();
  await code().waitFor();
  equal(await page.locator('individual-ticket .name').textContent(), 'Thandi Mokoena');

  await page.reload();
  await code().waitFor();
});

test('all tickets come without a scroll, below those on view and without the used ones', async () => {
  const { page } = app;
  await page.goto('/tickets?user=ann');
  await rows().first().waitFor();
  await rows()
    .first()
    .evaluate((row) => row.setAttribute('data-first', ''));
  await rows().nth(20).waitFor();
  equal(await page.locator('own-tickets [data-first]').count(), 1);
  equal(await rows().filter({ hasText: 'Piano After Dark' }).count(), 2);
});
