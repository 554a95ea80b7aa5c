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

test('after a declined card a new one pays once, though its answer gets lost; the friend has a ticket, too', async () => {
  const { page } = app;
  await openTickets('smoke-fire-supper');
  await button('One more A seat at the table').dblclick();
  await page.getByPlaceholder('Attendee name 2').fill('Thandi');
  await button('Get tickets').click();

  await button('Pay now with card ending 0069').click();
  await toast('Your payment was not successful').waitFor();
  await button('Pay with new card').click();
  await page.getByLabel('Card number').fill('4242424242424242');
  await page.getByLabel('Expiry date').fill('1239');
  await page.getByLabel('Security code').fill('123');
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

  const counters = await stored<{ id: string; amountSoldCounter: number }>('VariationCounter');
  const last = counters.find(({ id }) => id.startsWith('event-songs-in-small-rooms'))!;
  const body = JSON.stringify({ ...last, amountSoldCounter: last.amountSoldCounter + 1, isSoldOut: true });
  await fetch(`${app.backend.address}/test/records/VariationCounter`, { method: 'POST', body });

  const paymentsBefore = await app.callsOf('confirmCardPayment');
  await button('Pay now with card ending 5100').click();
  await toast('One or more of your ticket types have just sold out').waitFor();
  await page.getByText('SOLD OUT', { exact: true }).waitFor();
  equal(await button('Get tickets').count(), 0);
  equal(await app.callsOf('confirmCardPayment'), paymentsBefore);
});
