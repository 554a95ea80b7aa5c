/*
 * Checks the loyalty cards in a browser: claiming rewards, cached points, notifications, search
 * and removal. The tests disturb single operations through `app.troubleNext` or change records in
 * the backend behind the app's back, then compare what the page shows with the number of calls
 * that were sent. Setting up such a disturbance has to come right before the action it is meant
 * for. The small functions at the top build their locators anew on each call, from the page that
 * `app` holds at that time.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { changeRecord } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const nightGarden = 'Night Garden Bars';

const button = (name: string | RegExp) => app.page.getByRole('button', { name });
const cards = () => app.page.locator('loyalty-business-card');
const card = (name: string) => cards().filter({ hasText: name });
const openCards = () => app.page.locator('app-account').getByText('Loyalty Points').tap();

test('claims a reward only once even if the response is lost, and shows it among the offers', async () => {
  const { page } = app;
  const title = 'The corner sofa, all night';
  const reward = page.locator('offers-slider').getByRole('button', { name: title });
  await page.goto('/tabs/tabs/account?user=ann');
  await openCards();
  await card(nightGarden).getByText('1,000').tap();
  await page.locator('offers-slider').getByRole('button', { name: 'First pour of the summer menu' }).tap();
  await page.getByText('Available from May 27, 2026').waitFor();
  // The balance of 1,000 points would cover the 200, so it is the date that keeps this button
  // disabled.
  equal(await button('Claim Reward (200 points)').isDisabled(), true);
  await button('Close').tap();
  // The listener below reacts to the next modal that is dismissed, so this one has to be gone
  // first.
  await page.locator('offer').waitFor({ state: 'detached' });

  // Simulates a slow double tap: the first tap closes the modal, and the second one hits the card behind the modal.
  await reward.evaluate((card: { click(): void; ownerDocument: EventTarget }) =>
    card.ownerDocument.addEventListener('ionModalDidDismiss', () => card.click(), { once: true }),
  );
  await reward.tap();
  await app.troubleNext('claimLoyaltyReward', { answer: 'lost' });
  // The two clicks and the lost response both tempt the app to claim again. The checks below allow
  // one card among the offers and one call.
  await button('Claim Reward (900 points)').dblclick();
  await page.waitForURL('**/account/offers');
  const claims = page.locator('user-offer-card').filter({ hasText: title });
  await claims.waitFor();
  equal(await claims.count(), 1);
  equal(await app.callsOf('claimLoyaltyReward'), 1);
  // The simulated second tap hit the reward's card after the modal had closed, and it must not
  // have opened the modal again.
  equal(await page.locator('ion-modal').count(), 0);

  await page.locator('my-offers ion-back-button').tap();
  await openCards();
  // The claim took 900 of the 1,000 points, which leaves 100. A second claim would have needed 900
  // more, so the reward now shows 900 − 100 = 800 points to go.
  await card(nightGarden).getByText('100', { exact: true }).tap();
  await reward.tap();
  await page.getByText('800 points to go').waitFor();
  equal(await button('Claim Reward (900 points)').isDisabled(), true);
});

test('asks before it claims a reward at a new price, and closes the error notice once a claim works', async () => {
  const { page } = app;
  const reward = page.locator('offers-slider').getByRole('button', { name: 'A bottle of the house red' });
  const notice = page.getByText("We couldn't confirm that your reward was claimed.");
  const bottle = 'reward-a-bottle-of-the-house-red-publisher-salt-and-ember';
  await page.goto('/loyalty/0a11ce00-0000-4000-8000-000000000001%23publisher-salt-and-ember?user=ann');
  await reward.tap();
  await button('Claim Reward (300 points)').waitFor();
  // The price rises from 300 to 500 while the modal is open. The button still shows 300, so
  // tapping it has to lead to a question instead of a claim.
  await changeRecord(app.backend, 'SpecialOffer', bottle, { loyaltyPointsRequired: 500 });
  await button('Claim Reward (300 points)').tap();
  await page.getByText('This reward now takes 500 points.').waitFor();
  await app.troubleNext('claimLoyaltyReward', { answer: 'drop' });
  // The name also matches the modal's own button, because Playwright looks for a part of the name
  // by default. `last()` picks the one that comes later in the page, in the dialog.
  await button('Claim Reward').last().tap();
  await notice.waitFor();

  await reward.tap();
  await button('Claim Reward (500 points)').waitFor();
  await changeRecord(app.backend, 'SpecialOffer', bottle, { loyaltyPointsRequired: 550 });
  // When the user returns to the app, the button shows the new price. So no dialog about the changed price opens.
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await button('Claim Reward (550 points)').tap();
  await page.waitForURL('**/account/offers');
  // The notice of the dropped claim is still open up to here, and the successful claim has to
  // remove it.
  await notice.waitFor({ state: 'detached' });
  await page.locator('user-offer-card').filter({ hasText: 'A bottle of the house red' }).waitFor();
});

test('shows the cached points of a loyalty card offline, and updates them once online', async () => {
  const { page } = app;
  const id = '0a11ce00-0000-4000-8000-000000000001#business-wildflour';
  const points = (amount: number) => page.locator('balance-card').getByText(`${amount}`, { exact: true });
  await page.goto('/loyalty?user=ann');
  await card('Wildflour').waitFor();
  const connect = await app.startOffline();
  // The id contains a `#`, which would start the fragment of the address. Encoded as `%23`, it
  // stays part of the path.
  await page.goto(`/loyalty/${encodeURIComponent(id)}`);
  await points(62).waitFor();
  await button('Try Again').waitFor();
  // The points change from 62 to 75 while the app is offline, so 75 can only appear after a new
  // response.
  await changeRecord(app.backend, 'LoyaltyCard', id, { totalSpendablePoints: 75 });
  await page.waitForFunction(`store.getKey('isOffline')`);
  await connect();
  await points(75).waitFor();
  await page.getByText('See available rewards').waitFor();
});

test('switches notifications once even if the response is lost, and offers them from a link', async () => {
  // This phone allows motion, for the sake of the confetti whose canvas is examined below.
  const page = await app.newPhone({ reducedMotion: 'no-preference' });
  const path = '/loyalty/0a11ce00-0000-4000-8000-000000000001%23publisher-night-garden';
  const switched = (checked: boolean) => page.getByRole('switch', { name: 'Notifications', checked, disabled: false });
  await page.goto(`${path}?user=ann`);
  await app.troubleNext('toggleLoyaltyCardSNS', { answer: 'error' });
  // `switched(true)` finds the switch while it is on. After the error it has to be on again, which
  // the next line waits for.
  await switched(true).tap();
  await switched(true).waitFor();
  await app.troubleNext('toggleLoyaltyCardSNS', { answer: 'lost' });
  await switched(true).dblclick();
  await switched(false).waitFor();
  // Three clicks were made, one tap and one double click, but only two calls are expected: one
  // that failed and one whose response was lost.
  equal(await app.callsOf('toggleLoyaltyCardSNS'), 2);

  await page.goto(`${path}?subscribe-to-loyalty=true`);
  await page.getByText(`Subscribe to ${nightGarden}`).waitFor();
  await page.getByRole('button', { name: 'OK', exact: true }).tap();
  await switched(true).waitFor();
  equal(new URL(page.url()).search, '');
  const confetti = page.locator('body > canvas');
  // `elementFromPoint` returns the topmost element that a tap at this point would hit. If that
  // were the canvas, the confetti would block the buttons below it.
  equal(await confetti.evaluate((canvas) => canvas.ownerDocument.elementFromPoint(9, 99) === canvas), false);
  await button('Learn More').tap();
  await page.getByText('Subscribing will keep you in the loop.').waitFor();

  await page.goto(`${path}?subscribe-to-loyalty=true`);
  await page.getByText('You are already subscribed!').waitFor();
});

test('searches the cards by name, and shows all again once the text is cleared', async () => {
  const { page } = app;
  await page.goto('/loyalty?user=ann');
  await card('Salt & Ember Houses').waitFor();
  const search = page.locator('loyalty input');
  await search.fill('night');
  await card('Salt & Ember Houses').waitFor({ state: 'detached' });
  await card(nightGarden).tap();
  await page.waitForURL('**/loyalty/*%23publisher-night-garden');
  await page.goBack();

  // Once the text is cleared, the app ignores the late response to the search.
  const letAnswer = await app.holdBack('searchLoyaltyCards');
  const isSearching = page.waitForRequest((request) => !!request.postData()?.includes('harbour*'));
  await search.fill('harbour');
  // The request has to be on its way before the text is cleared, or there would be no late
  // response to ignore.
  await isSearching;
  await search.fill('');
  await card('Salt & Ember Houses').waitFor();
  const isAnswered = page.waitForResponse((response) => !!response.request().postData()?.includes('harbour*'));
  letAnswer();
  await (await isAnswered).finished();
  await card('Salt & Ember Houses').tap();
  await page.waitForURL('**/loyalty/*%23publisher-salt-and-ember');
});

test('removes a card only after the user confirms', async () => {
  const { page } = app;
  await page.goto('/loyalty/0a11ce00-0000-4000-8000-000000000001%23publisher-night-garden?user=ann');
  for (const answer of ['Cancel', 'OK']) {
    await button('Options').tap();
    await button('Remove Loyalty Card').tap();
    await page.getByText('Delete this loyalty card?').waitFor();
    // The count is read before each answer. So the second round also proves that `Cancel` in the
    // first one sent nothing.
    equal(await app.callsOf('updateLoyaltyCard'), 0);
    await page.locator('ion-alert').getByRole('button', { name: answer }).tap();
    await page.locator('ion-alert').waitFor({ state: 'detached' });
  }
  await card('Salt & Ember Houses').waitFor();
  equal(await card(nightGarden).count(), 0);
});
