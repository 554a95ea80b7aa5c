/*
 * Opens the modals that belong to pushes directly, without sending a push, and follows their
 * buttons to the pages behind them. Requests are failed or held back before a modal opens, so that
 * the test controls whether the modal closes, or another one appears, before its data arrives.
 * Store contents and the number of backend calls show effects that the page itself doesn't.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';

const app = useApp();

test('shows the points earned by a payment, even on a retry, and a toast if the payment is missing', async () => {
  const { page } = app;
  await page.goto('/tabs?user=ann');

  await app.troubleNext('getCardTransactions', { answer: 'error' });
  await app.openModal('push-transaction-modal', { transactionId: 'transaction-night-garden-1' }, 'datetime-modal');
  await page.getByRole('button', { name: 'Try Again' }).click();
  await page.getByText('You just earned 86 Zelk Points').waitFor();
  await page.getByText('Pending', { exact: true }).waitFor();
  await page.getByRole('button', { name: 'See Rewards' }).click();
  // The id of a loyalty card contains a '#', which must be encoded as %23. Unencoded, the rest of
  // the id would become the fragment of the address.
  await page.waitForURL(/\/loyalty\/.+%23publisher-night-garden$/);
  const modal = page.locator('push-transaction-modal');
  await modal.waitFor({ state: 'detached' });
  await page.goBack();

  // Keeps the first modal loading until the second lies above it. Once the answer shows that the
  // payment is missing, the lower modal has to close itself and not whichever modal is on top.
  const release = await app.holdBack('getCardTransactions');
  await app.openModal('push-transaction-modal', { transactionId: 'gone' }, 'datetime-modal');
  await modal.waitFor();
  await app.openModal('reward-points-modal', { points: 1250 }, 'points-modal');
  await page.getByText('You were sent 1,250 Zelk Points').waitFor();
  release();
  await page.getByText("This transaction couldn't be found!").waitFor();
  await modal.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Go To Points' }).waitFor(); // the modal above stays open
});

test('leads from a gift to the user’s offers, and from received points to their loyalty card', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/offers?user=ann');
  const offer = page.locator('my-offers').getByText('A starter of your choice');
  await offer.waitFor();
  await page.evaluate(`store.removeFromList('userOffers', { id: 'claim-2' })`); // a stale list without the gift
  await offer.waitFor({ state: 'detached' });

  // The answer arrives after the modal has gone, and the gift must still get into the list of
  // offers. The double click checks that an impatient second tap does no harm.
  const release = await app.holdBack('getClaimedOffer');
  await app.openModal('reward-gift-modal', { rewardId: 'claim-2' }, 'gift-modal');
  await page.getByRole('button', { name: 'My Rewards' }).dblclick();
  await page.locator('reward-gift-modal').waitFor({ state: 'detached' });
  release();
  await offer.waitFor();

  // Sets up an unread count, so that the zero at the end shows that visiting the card has cleared
  // it, not that it was zero all along.
  await page.evaluate(`store.updateCounter('loyaltyPoints', 1)`);
  const points = { points: 50, loyaltyCardId: `${ann.id}#publisher-night-garden` };
  await app.openModal('reward-points-modal', points, 'points-modal');
  await page.getByRole('button', { name: 'Go To Points' }).click();
  await page.waitForURL('**/loyalty/*%23publisher-night-garden');
  await page.getByText('86 pending points').waitFor();
  await page.goBack();
  await page.waitForFunction(`store.getObject('counterStore').loyaltyPoints.count === 0`);
});

test('counts views of a news item and taps on "Learn more", and opens its page only on a tap', async () => {
  const { page } = app;
  // Answers for the external site with an empty page, so the test needs no connection to it. The
  // route is set on the context because the site opens in a new tab, which a route on `page`
  // wouldn't cover.
  await page.context().route(/example\.com/, (route) => route.fulfill({ body: '' }));
  await page.goto('/tabs?user=ann');
  const id = 'update-entity-venue-the-blue-room-25';
  const read = app.answerTo('addViewCount');
  await app.openModal('update-modal', { update: { id, title: 'Hello', url: 'example.com/news' } }, 'datetime-modal');
  await read;

  const wanted = app.answerTo('addViewCount');
  await page.getByRole('button', { name: 'Learn more' }).click();
  // Listens for the new tab before the click that opens it. The tab must not appear before the
  // notice is confirmed.
  const [opened] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('button', { name: 'Okay' }).click(), // confirms the notice about external pages
  ]);
  await opened.waitForURL('http://example.com/news');
  await wanted;
  // One call counts the view, the other the tap on the button.
  equal(await app.callsOf('addViewCount'), 2);
});
