/*
 * Checks how card payments turn into loyalty points, from payment to clearing. The first three
 * tests call payWithCard and clearPayment directly on a small in-memory store from bar(), which
 * each of them builds anew, so no points carry over between them. The last test starts a backend,
 * links a card over HTTP and reads the result through GraphQL and the stored records. Points are
 * compared as pending, total and spendable, in that order.
 */
import assert from 'node:assert/strict';
import { mock, test } from 'node:test';
import { RecordStore } from '../../record-store.ts';
import { accessToken, ask, startForTest, storedRecords } from '../../test-support.ts';
import { ann } from '../users/demo-accounts.ts';
import { clearPayment, payWithCard } from './card-payments.ts';
import type { LoyaltyCard } from './new-records.ts';

interface LinkAnswer {
  card?: { id: string; number?: string };
  error?: { message: string };
}

function bar() {
  const store = new RecordStore(':memory:');
  store.put('User', { id: 'ann', cognitoUsername: 'ann', linkedCards: [{ id: 'visa' }] });
  store.put('Publisher', { id: 'bars', businessName: 'Bars' });
  store.put('Entity', { id: 'bar', publisherId: 'bars', currency: { code: 'ZAR' } });
  // Reads the record anew on each call, because a payment stores a new object instead of changing
  // the old one. The id joins the user with the publisher, not with the venue.
  const card = () => store.get('LoyaltyCard', 'ann#bars') as LoyaltyCard;
  return {
    store,
    pay: (amount: number, cardId = 'visa') => payWithCard(store, { userId: 'ann', cardId, venueId: 'bar', amount }),
    // Keeps the record and its points and changes just the status. The next payment then treats
    // the card as absent and writes a fresh one under the same id.
    remove: () => store.put('LoyaltyCard', { ...card(), status: 'INACTIVE' }),
    points: () => [card().pendingPoints, card().totalPoints, card().totalSpendablePoints],
  };
}

test('the points of a payment are pending until it clears, and count only once', () => {
  const { store, pay, points } = bar();
  const first = pay(40)!;
  pay(10);
  assert.deepEqual(points(), [50, 0, 0]);
  clearPayment(store, first.id);
  clearPayment(store, first.id);
  // Clearing moves 40 out of the pending 50, which leaves 10. Had the second call counted too, the
  // result would be [-30, 80, 80].
  assert.deepEqual(points(), [10, 40, 40]);
});

test('a card that is no longer linked earns no points', () => {
  const { store, pay } = bar();
  assert.equal(pay(40, 'mastercard'), null);
  assert.deepEqual([store.all('LoyaltyCard'), store.all('CardTransactions')], [[], []]);
});

test('a removed loyalty card starts again at 0, without its pending points', () => {
  // Freezes the clock so that the test decides which timestamps differ. clearPayment skips a card
  // whose creation time is strictly later than the payment's, and with the real clock both could
  // fall in the same millisecond.
  mock.timers.enable({ apis: ['Date'] });
  const { store, pay, remove, points } = bar();
  const earlier = [pay(40)!, pay(10)!];
  clearPayment(store, earlier[0].id);
  remove();
  mock.timers.tick(1000);
  pay(25);
  assert.deepEqual(points(), [25, 0, 0]);
  // This payment of 10 belongs to the removed card. It is marked as cleared, but the new card,
  // created one second later, must keep its pending 25.
  clearPayment(store, earlier[1].id);
  assert.deepEqual(points(), [25, 0, 0]);
  mock.timers.reset();
});

test("the provider's form links a card, and a payment with it earns points", async () => {
  const backend = await startForTest();
  const link = async (lastNumbers: string): Promise<LinkAnswer> => {
    // The number is sent on purpose: linkCard copies named fields one by one, so the number must
    // not come back in the answer.
    const card = { scheme: 'visa', firstNumbers: '400000', lastNumbers, expMonth: 12, expYear: 2040, number: '4000' };
    const owner = { userId: ann.id, cognitoUsername: ann.cognitoUsername };
    const body = JSON.stringify({ card, owner });
    return (await fetch(`${backend.address}/card-linking`, { method: 'POST', body })).json() as Promise<LinkAnswer>;
  };
  const pointsBefore = await nightGardenPoints();
  // A refused card returns before a payment is scheduled, so this attempt adds nothing to the 145
  // points expected below.
  assert.match((await link('0002')).error!.message, /doesn’t allow/);
  const card = (await link('0077')).card!;
  assert.equal(card.number, undefined);

  const query = `query { getUser(id: "${ann.id}") { linkedCards { id lastNumbers } } }`;
  const { data } = await ask(backend, query, {}, await accessToken(backend, 'ann'));
  // linkCard puts the card it has just linked at the end of the list, hence at(-1).
  assert.deepEqual(data.getUser.linkedCards.at(-1), { id: card.id, lastNumbers: '0077' });
  assert.equal(await nightGardenPoints(), pointsBefore + 145);

  async function nightGardenPoints() {
    const cards = await storedRecords(backend, 'LoyaltyCard');
    return cards.find(({ id }) => id === `${ann.id}#publisher-night-garden`).totalSpendablePoints;
  }
});
