import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string | RegExp) => app.page.getByRole('button', { name });
const card = (points = '') => button(new RegExp(`${points} Zelk Points Night Garden Bars`));
const openCards = () => app.page.locator('account-page').getByText('Loyalty Points').tap();

test('points pay for a reward once, though the answer gets lost, and it waits among the offers', async () => {
  const { page } = app;
  const reward = 'The corner sofa, all night';
  await page.goto('/tabs/tabs/account?user=ann');
  await openCards();
  await card('^1,000').tap();
  await page.locator('offers-slider').getByRole('button', { name: reward }).tap();
  await app.troubleNext('claimLoyaltyReward', { answer: 'lost' });
  await button('Claim Reward').dblclick();
  await page.waitForURL('**/account/offers');
  const claims = page.locator('user-offer-card').filter({ hasText: reward });
  await claims.waitFor();
  equal(await claims.count(), 1);

  await page.locator('my-offers ion-back-button').tap();
  await openCards();
  await card('^100').tap();
  await page.locator('offers-slider').getByRole('button', { name: reward }).tap();
  equal(await button('Claim Reward').isDisabled(), true);
});

test('the notifications of a business stay as the backend knows them, and a change is celebrated', async () => {
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  const notifications = (state: 'on' | 'off') => page.getByRole('switch', { checked: state === 'on', disabled: false });
  const confetti = page.locator('body > canvas');
  await page.goto('/loyalty?user=ann');
  await card().tap();

  await app.troubleNext('toggleLoyaltyCardSNS', { answer: 'error' });
  await notifications('on').tap();
  await notifications('off').waitFor({ state: 'detached' });
  await notifications('on').tap();
  await confetti.waitFor();
  await notifications('off').waitFor();
  await button('Learn More').tap();
  await page.getByText('Subscribing will keep you in the loop.').waitFor();
  equal(await confetti.count(), 1);
  await page.reload();
  await notifications('off').waitFor();
});
