import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);
const sum = (text: string) => app.page.locator('buy-tickets').getByText(text, { exact: true });

async function openTickets(event: string): Promise<void> {
  await app.page.goto(`/event/event-${event}/DEFAULT?user=ann`);
  await button('Get Tickets').click();
}

async function stored<Row>(model: string): Promise<Row[]> {
  const records = await fetch(`${app.backend.address}/test/records/${model}`);
  return (await records.json()) as Row[];
}

/** Changes a record as its organiser does. */
async function change(model: string, id: string, changes: object): Promise<void> {
  const record = (await stored<{ id: string }>(model)).find((other) => other.id === id);
  const body = JSON.stringify({ ...record, ...changes });
  await fetch(`${app.backend.address}/test/records/${model}`, { method: 'POST', body });
}

async function typeNewCard(): Promise<void> {
  await button('Pay with new card').click();
  await app.page.getByLabel('Card number').fill('4242424242424242');
  await app.page.getByLabel('Expiry date').fill('1239');
  await app.page.getByLabel('Security code').fill('123');
}

test('after a declined card a new one pays once, though its answer gets lost; the friend has a ticket, too', async () => {
  const { page } = app;
  await openTickets('smoke-fire-supper');
  await button('One more A seat at the table').dblclick();
  await page.getByPlaceholder('Attendee name 2').fill('Thandi');
  await button('Get tickets').click();

  await button('Pay now with card ending 0069').click();
  await toast('Your payment was not successful').waitFor();
  await typeNewCard();
  await app.troubleNext('confirmCardPayment', { answer: 'lost' });
  await page.locator('card-form').getByRole('button', { name: 'Pay now' }).dblclick();
  await page.getByText("You've got tickets!").waitFor();
  const payments = await stored<{ status: string }>('PaymentIntent');
  equal(payments.filter(({ status }) => status === 'succeeded').length, 1);

  // Whether the calendar may be used is asked once the tickets have been seen.
  await button('Close').click();
  await button('Maybe Later').click();
  await page.getByText("You're going").waitFor();
  await page.goto('/tickets');
  await page.locator('own-tickets ion-item', { hasText: 'Smoke & Fire Supper' }).filter({ hasText: 'Thandi' }).click();
  await page.getByRole('img', { name: /^QR code/ }).waitFor();
});

test('a coupon pays for one ticket but not for two, which is claimed once', async () => {
  const { page } = app;
  const before = await stored('Ticket');
  await openTickets('disco-for-beginners');
  await button('One more Before eleven').click();
  await page.getByLabel('Have a discount code?').fill(' FIRSTDANCE ');
  await button('Apply').click();
  await sum('Free').waitFor();
  await button('One more Before eleven').click();
  await sum('R120.00').last().waitFor();
  await button('One less Before eleven').click();
  await button('Claim tickets').dblclick();
  await button('Go to tickets').waitFor();
  equal((await stored('Ticket')).length, before.length + 1);
});

test('tickets are claimed once, also when the answer gets lost, and stand among those of the user', async () => {
  const { page } = app;
  const claimsBefore = await app.callsOf('createEventTicket');
  await page.goto('/event/repeat-event-the-tent-of-small-planets/REPEAT?user=ann');
  await button('Get Tickets').click();
  await button('One more A cushion').dblclick();
  await app.troubleNext('createEventTicket', { answer: 'lost' });
  await button('Claim tickets').dblclick();
  await button('Go to tickets').dblclick();

  await page.waitForURL('**/tickets');
  const rows = page.locator('own-tickets ion-item', { hasText: 'The Tent of Small Planets' });
  await rows.nth(1).waitFor();
  equal(await rows.count(), 2);
  equal(await app.callsOf('createEventTicket'), claimsBefore + 1);

  await button('Maybe Later').click();
  await page.locator('my-events ion-back-button').click();
  await page.waitForURL('**/tabs/tabs/account');
});

test('when somebody else takes the last ticket before the payment, nothing is paid', async () => {
  const { page } = app;
  await openTickets('songs-in-small-rooms');
  await button('One more All five rooms').click();
  await button('Get tickets').click();
  await button('Pay with new card').waitFor();

  await change('VariationCounter', 'event-songs-in-small-rooms-sold-1', { amountSoldCounter: 40, isSoldOut: true });
  const paymentsBefore = await app.callsOf('confirmCardPayment');
  await button('Pay now with card ending 5100').click();
  await toast('One or more of your ticket types have just sold out').waitFor();
  await page.getByText('SOLD OUT', { exact: true }).waitFor();
  equal(await button('Get tickets').count(), 0);
  equal(await app.callsOf('confirmCardPayment'), paymentsBefore);
});

test('nothing is paid for an event that is called off while the buyer types their card', async () => {
  const { page } = app;
  await openTickets('supper-in-soho');
  await button('One more Supper').click();
  await button('Get tickets').click();
  await typeNewCard();
  await change('Event', 'event-supper-in-soho', { status: 'DELETED' });

  const paymentsBefore = await app.callsOf('confirmCardPayment');
  await page.locator('card-form').getByRole('button', { name: 'Pay now' }).click();
  await toast('One or more of your ticket types are not available anymore').waitFor();
  await page.getByText('UNAVAILABLE', { exact: true }).waitFor();
  equal(await app.callsOf('confirmCardPayment'), paymentsBefore);
});

test('a typed coupon counts without a tap on "Apply", until it ends', async () => {
  const { page } = app;
  const code = page.getByLabel('Have a discount code?');
  await openTickets('harbour-lights-festival');
  await button('One more Saturday').click();
  await code.fill('PIER11');
  await button('Get tickets').click();
  await page.getByText("We couldn't find this coupon").waitFor();

  await code.fill('PIER10');
  await app.troubleNext('listCouponsByCode', { answer: 'error' });
  await button('Get tickets').click();
  await page.getByText("We couldn't check this coupon, please try again").waitFor();

  await button('Get tickets').click();
  await page.getByText('Coupon PIER10').waitFor();
  await button('Back to details').click();
  await sum('R315.00').waitFor();

  await change('Coupon', 'coupon-pier10', { status: 'INACTIVE' });
  await button('Get tickets').click();
  await page.getByText('This coupon is not valid anymore').waitFor();
  await sum('R350.00').last().waitFor();
  await button('Get tickets').click();
  await button('Pay with new card').waitFor();
  equal(await page.getByText('Coupon PIER10').count(), 0);
});
