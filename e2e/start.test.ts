import { deepEqual, equal, match } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

test('a new user gets from the start page to the cities without signing in', async () => {
  const { page } = app;
  await page.goto('/');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Look around' }).click();
  await page.getByText('Cape Town').first().waitFor();
  match(page.url(), /\/tabs\/tabs\/discover$/);

  for (const name of ['Places', 'Trending', 'Events', 'Profile']) {
    await page.getByRole('tab', { name }).click();
    await page.getByRole('heading', { name }).or(page.locator('ion-title', { hasText: name })).last().waitFor();
  }
});
