/*
 * Tests ordering tickets, both free and paid, against one running backend. The helpers at the end
 * send the app's own GraphQL documents or a payment, and stock() takes a snapshot of the records
 * that an order may change. The tests run one after another and share their data, so order
 * matters: the refusals need the three Performer tickets that a later test uses up. A test that
 * changes the festival has to restore it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { send } from '../../app-documents.ts';
import { accessToken, changeRecord, startForTest, storedRecords } from '../../test-support.ts';
import { ann } from '../users/demo-accounts.ts';
import type { OrderLine } from './order.ts';

/**
 * Started once for the whole file, so tickets sold in one test stay sold in the next.
 */
const backend = await startForTest();
const token = await accessToken(backend, 'ann');

/**
 * Free "Performer" tickets for the first two occurrences of an event. The first is sold out, the second has three
 * tickets left.
 */
const performer = { first: 'repeat-event-open-stage-date-1-sold-2', second: 'repeat-event-open-stage-date-2-sold-2' };
/**
 * A paid ticket for the same date as performer.second.
 */
const listener = 'repeat-event-open-stage-date-2-sold-1';
/**
 * A paid ticket of a publisher whose coupons include 10% off, 100% off and an inactive one.
 */
const upperDeck = 'event-harbour-lights-festival-sold-4';
/**
 * A ticket type that is no longer on sale, although its event still is.
 */
const earlyBird = 'event-harbour-lights-festival-sold-5';
/** This ticket costs R120, and the coupon FIRSTDANCE takes off R120. */
const disco = 'event-disco-for-beginners-sold-1';
/**
 * A ticket for an occurrence in the past.
 */
const lastWeek = 'repeat-event-films-on-a-bedsheet-date-3-sold-1';

/**
 * A fixed time, so that a ticket's createdAt shows whether it came from the order or from the
 * backend's clock.
 */
const orderedAt = '2026-05-15T18:40:00.000Z';

/**
 * Makes an order line for one ticket by default. Through the last argument a test can add names
 * and options, or a field that the backend should ignore.
 */
const line = (id: string, quantitySelected = 1, more: Partial<OrderLine> = {}): OrderLine => ({
  id,
  quantitySelected,
  ...more,
});

/**
 * The counts are chosen at the limits. Four Performer tickets are one too many for the second
 * date. Two disco tickets cost R240, so R120 remain after the coupon. In the order with two lines
 * the first could be fulfilled, which shows that its count is taken back when the second fails.
 */
const refused: [what: string, reason: string, lines: OrderLine[], couponId?: string][] = [
  ['a sold-out ticket', 'Sold out', [line(performer.first)]],
  ['more tickets than are left', 'Sold out', [line(performer.second, 4)]],
  ['a sold-out ticket among others', 'Sold out', [line(performer.second), line(performer.first)]],
  ['a ticket that costs money', 'These tickets are not free', [line(listener)]],
  ['a ticket that needs a coupon, but without the coupon', 'These tickets are not free', [line(upperDeck)]],
  ['more tickets than the coupon covers', 'These tickets are not free', [line(disco, 2)], 'coupon-firstdance'],
  ['a ticket with the coupon of another business', 'This coupon is not valid', [line(disco)], 'coupon-onthehouse'],
  ['a ticket with an inactive coupon', 'This coupon is not valid', [line(upperDeck)], 'coupon-lastyear'],
  ['a ticket that is no longer on sale', 'Not on sale', [line(earlyBird)]],
  ['a date that is over', 'Not on sale', [line(lastWeek)]],
  ['a negative number of tickets', 'Not on sale', [line(performer.second, -1)]],
  ['no tickets', 'No tickets were chosen', []],
];

for (const [what, reason, lines, couponId] of refused) {
  test(`refuses an order of free tickets and reserves nothing: ${what}`, async () => {
    // Whole records are compared, so a changed counter is noticed even if no ticket was created.
    const before = await stock();
    assert.deepEqual(await claim(lines, couponId), { error: reason });
    assert.deepEqual(await stock(), before);
  });
}

// Takes exactly the tickets that are left. Seven of ten were sold before, so the counter ends at
// 10 and isSoldOut turns true.
test('issues free tickets for all named guests, down to the last one', async () => {
  const userNames = ['Ann Maree', 'Thandi Mokoena', 'Pieter Vosloo'];
  // The options are matched to the guests by position. A null becomes an empty list on the ticket.
  const options = [[{ title: 'Instrument', chosenOption: 'Triangle' }], null, null];
  const tickets = await claim([line(performer.second, 3, { userNames, userAdditionalOptions: options })]);

  // The ticket's start has to be that of the chosen occurrence, not of the repeat event.
  const occurence = (await storedRecords(backend, 'Occurence')).find(
    ({ id }) => id === 'repeat-event-open-stage-date-2',
  );
  assert.deepEqual(
    tickets.map((ticket: Record<string, unknown>) => [ticket.userName, ticket.eventId, ticket.repeatEventId]),
    userNames.map((name) => [name, 'na', 'repeat-event-open-stage']),
  );
  assert.equal(tickets[0].eventStartTimestamp, Date.parse(occurence.startDate));
  assert.deepEqual(tickets[0].additionalOptions, options[0]);
  // A set drops duplicates, so a size of 3 means that each ticket has its own reference.
  assert.equal(new Set(tickets.map(({ bookingReference }: { bookingReference: string }) => bookingReference)).size, 3);
  const counter = (await storedRecords(backend, 'VariationCounter')).find(({ id }) => id === performer.second);
  assert.deepEqual([counter.amountSoldCounter, counter.isSoldOut], [10, true]);
});

test('issues a ticket for free if the coupon covers it, with the time of the order', async () => {
  // The answer to an order of one ticket is the ticket itself, not a list, so its fields can be
  // read directly.
  const ticket = await claim([line(disco)], 'coupon-firstdance');
  assert.deepEqual([ticket.variation, ticket.createdAt], ['Before eleven', orderedAt]);
});

test('calculates the price of an order itself, and issues the tickets after the payment', async () => {
  const before = await stock();
  // The discount of 99 and the price of 1 below are made up by the client. The expected amount
  // follows the stored values: 2 x 95,000 cents less 10% is 171,000, plus the fee.
  const coupon = { id: 'coupon-pier10', discountAmount: 99 };
  const intent = await order([line(upperDeck, 2, { price: 1 } as object)], coupon);
  // Two tickets for R950 each, less 10%, and the booking fee.
  assert.deepEqual([intent.amount, intent.currency], [171_000 + 13_710, 'ZAR']);

  // An unknown secret, an unknown payment method and an expired card. The last two use the real
  // secret, which must still work for the valid payment afterwards.
  const declined: [object, RegExp][] = [
    [{ clientSecret: 'guessed', paymentMethod: 'pm_visa_4242' }, /no such payment/],
    [{ clientSecret: intent.client_secret, paymentMethod: 'pm_of_somebody' }, /not known/],
    [{ clientSecret: intent.client_secret, paymentMethod: 'pm_visa_0069' }, /expired/],
  ];
  for (const [payment, reason] of declined) assert.match((await pay(payment)).error.message, reason);
  // Neither the order nor a failed payment may reserve tickets.
  assert.deepEqual(await stock(), before);

  const payment = { clientSecret: intent.client_secret, paymentMethod: 'pm_visa_4242' };
  assert.equal((await pay(payment)).paymentIntent.status, 'succeeded');
  assert.equal((await pay(payment)).paymentIntent.status, 'succeeded', 'a second tap changes nothing');
  // Two tickets were ordered and the payment was sent twice, so four would mean that the repeat
  // issued them again.
  assert.equal((await ticketsOf(intent.id)).length, 2);
});

test('sells no tickets if the event is cancelled or over or sales are closed, even for an earlier order', async () => {
  const festival = (await storedRecords(backend, 'Event')).find(({ id }) => id === 'event-harbour-lights-festival');
  // Starts from the festival as it was at first, so the changes of one round do not carry over to
  // the next.
  const change = (changes: object) =>
    fetch(`${backend.address}/test/records/Event`, {
      method: 'POST',
      body: JSON.stringify({ ...festival, ...changes }),
    });
  // Ordered while tickets are still on sale, so that the payment in the loop meets an order that
  // was valid when it was made.
  const { client_secret: clientSecret } = await order([line(upperDeck)]);
  const ago = (hours: number) => new Date(Date.now() - hours * 3600 * 1000).toISOString();
  // Without an end, sales stop at 6am on the day after the start. That is at most 30 hours later,
  // for a start at midnight, so 31 hours are over at whatever time the test runs.
  for (const changes of [
    { status: 'DELETED' },
    { config: { ...festival.config, canBuyTickets: false } },
    { startDate: ago(0.2), endDate: ago(0.1) },
    { startDate: ago(31), endDate: null },
  ]) {
    await change(changes);
    const reason = { error: 'Not on sale' };
    // The coupon takes off the full price. Without it, this order would have to be refused for its
    // price too.
    assert.deepEqual(await claim([line(upperDeck)], 'coupon-onthehouse'), reason);
    assert.deepEqual(await order([line(upperDeck)]), reason);
    assert.match((await pay({ clientSecret, paymentMethod: 'pm_visa_4242' })).error.message, /Not on sale/);
  }
  await change({ startDate: ago(0), endDate: null });
  assert.ok((await order([line(upperDeck)])).client_secret, 'without an end it is on until the next morning');
  // Puts the original festival back for the tests that follow.
  await change({});
});

/**
 * Orders free tickets as Ann. The lines are sent as a list here, while order() sends them as JSON
 * text within the JSON.
 */
function claim(variations: OrderLine[], couponId?: string) {
  const applyCoupon = couponId ? { id: couponId } : null;
  const order = { userId: ann.id, cognitoUsername: 'ann', variations, applyCoupon, createdAt: orderedAt, env: 'DEV' };
  const text = JSON.stringify(order);
  return send(backend, 'createEventTicketQuery', { arguments: text }, token);
}

/**
 * Starts a paid order and returns the payment intent, or the error if the order is refused. No
 * tickets exist until pay() succeeds.
 */
function order(variations: OrderLine[], applyCoupon?: object) {
  const text = JSON.stringify({
    userId: ann.id,
    cognitoUsername: 'ann',
    stripeCustomerId: 'cus_ann',
    variations: JSON.stringify(variations),
    applyCoupon,
    env: 'DEV',
  });
  return send(backend, 'stripeCreatePaymentIntentQuery', { arguments: text }, token);
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- a payment or an error
async function pay(payment: object): Promise<any> {
  const response = await fetch(`${backend.address}/payments`, { method: 'POST', body: JSON.stringify(payment) });
  return response.json();
}

async function ticketsOf(paymentIntentId: string): Promise<object[]> {
  return (await send(backend, 'listTicketsByPaymentIntentQuery', { paymentIntentId }, token)).items;
}

/** Returns all records that an order changes. */
async function stock() {
  return [await storedRecords(backend, 'Ticket'), await storedRecords(backend, 'VariationCounter')];
}

// Covers a party past midnight whose end is stored with the date of its start.
test('a date that ends before it starts stays on sale until its end on the next day', async () => {
  const ago = (hours: number) => new Date(Date.now() - hours * 3600 * 1000).toISOString();
  const change = (changes: object) => changeRecord(backend, 'Occurence', 'repeat-event-open-stage-date-2', changes);
  // The end lies before the start, so a day is added: 20 hours ago becomes 4 hours from now, and
  // tickets are still on sale.
  await change({ startDate: ago(1), endDate: ago(20) });
  assert.ok((await order([line(listener)])).client_secret);
  // Here 25 hours ago plus a day is one hour ago, so the date is over.
  await change({ startDate: ago(6), endDate: ago(25) });
  assert.deepEqual(await order([line(listener)]), { error: 'Not on sale' });
});
