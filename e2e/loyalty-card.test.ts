import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const nightGarden = '/loyalty/0a11ce00-0000-4000-8000-000000000001%23publisher-night-garden';

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const balance = (points: string) => app.page.locator('balance-card').getByText(points, { exact: true });

test('a reward is paid for once, also when the answer gets lost', async () => {
  const { page } = app;
  await page.goto(`${nightGarden}?user=ann`);
  await balance('1,000').waitFor();
  await app.troubleNext('claimLoyaltyReward', { answer: 'lost' });
  await page.getByText('Any cocktail on the list').tap();
  await button('Claim Reward (120 points)').dblclick();
  await page.locator('user-offer-card').filter({ hasText: 'Any cocktail on the list' }).first().waitFor();
  equal(await app.callsOf('claimLoyaltyReward'), 1);

  await page.goto(nightGarden);
  await balance('880').waitFor();
  await page.getByText('The corner sofa, all night').tap();
  equal(await button('Claim Reward (900 points)').isDisabled(), true);
});

test('notifications stay as they are until they are switched, and a link offers them once', async () => {
  const { page } = app;
  const notifications = page.getByRole('switch', { name: 'Notifications' });
  const becomes = (checked: boolean) =>
    page.getByRole('switch', { name: 'Notifications', checked, disabled: false }).waitFor();
  await page.goto(`${nightGarden}?user=ann`);
  await becomes(true);
  await app.troubleNext('toggleLoyaltyCardSNS', { answer: 'error' });
  await notifications.tap();
  await becomes(true);
  await notifications.dblclick();
  await becomes(false);
  equal(await app.callsOf('toggleLoyaltyCardSNS'), 2);

  await page.goto(`${nightGarden}?subscribe-to-loyalty=true`);
  await page.getByText('Subscribe to Night Garden Bars').waitFor();
  await button('OK').tap();
  await becomes(true);
  equal(new URL(page.url()).search, '');
});
