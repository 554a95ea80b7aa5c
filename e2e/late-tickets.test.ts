import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import type { Request } from 'playwright-core';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const button = (name: string) => app.page.getByRole('button', { name, exact: true });

async function choose(ticket: string, event: string): Promise<void> {
  await app.page.goto(`/event/event-${event}/DEFAULT?user=ann`);
  await button('Get Tickets').click();
  await button(`One more ${ticket}`).click();
  await button('Get tickets').click();
}

async function paid(): Promise<number> {
  const payments = await storedRecords(app.backend, 'PaymentIntent');
  return payments.filter(({ status }) => status === 'succeeded').length;
}

/**
 * Taps "Pay now". The card is charged, but the response takes 10 seconds, so the app doesn't know yet that the payment
 * has succeeded.
 */
async function payUnheard(): Promise<void> {
  await app.troubleNext('confirmCardPayment', { answer: 'late', milliseconds: 10_000 });
  const isCharge = (request: Request) => request.method() === 'POST' && request.url().endsWith('/payments');
  const charge = app.page.waitForRequest(isCharge);
  await button('Pay now with card ending 5100').click();
  await charge;
}

/** Hides bought tickets from the app, as if they weren't issued yet. Call the returned function to show them. */
async function keepTicketsBack(): Promise<() => void> {
  let areThere = false;
  await app.page.route('**/graphql', (route) => {
    const isLook = route.request().postData()?.includes('listTicketsByPaymentIntent(');
    const none = { data: { listTicketsByPaymentIntent: { items: [], nextToken: null } } };
    return isLook && !areThere ? route.fulfill({ json: none }) : route.fallback();
  });
  return () => (areThere = true);
}

test('asks before a second payment if the app was closed after "Pay now", and never charges twice', async () => {
  const { page } = app;
  const letTicketsCome = await keepTicketsBack();
  await choose('A seat at the table', 'smoke-fire-supper');
  await payUnheard();

  await choose('A seat at the table', 'smoke-fire-supper');
  const question = page.getByRole('alertdialog', { name: 'No tickets yet' });
  await question.getByText(/Your payment of R842\.70 at \d\d:\d\d/).waitFor();
  await button('Wait').click();
  await page.locator('buy-tickets').waitFor({ state: 'detached' });
  await button('Get Tickets').click();
  await button('One more A seat at the table').click();
  await button('Get tickets').click();
  await button('Pay again').click();
  await button('Pay now with card ending 5100').waitFor();
  letTicketsCome();
  // When the user returns to the app, the form looks for the tickets, and removes "Pay now" once it finds them. Try to
  // tap the button before that. If it has already gone, ignore the failed tap.
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  const tap = button('Pay now with card ending 5100').click({ timeout: 3000 });
  await tap.catch(() => undefined);
  await page.getByText("You've got tickets!").waitFor();
  // The form was opened after the payment, and may have had other tickets selected.
  await page.getByText('These are the tickets of your earlier order.').waitFor();
  equal(await paid(), 1);
});

test('announces the tickets and adds the event at the next start if the app was closed while paying', async () => {
  const { page } = app;
  const before = await paid();
  await choose('A seat', 'three-surprise-guests');
  await payUnheard();
  await page.goto('/tabs/tabs/account/events');
  await page.locator('ion-toast', { hasText: 'Three Surprise Guests' }).getByText("You've got tickets!").waitFor();
  await button('Maybe Later').click(); // the dialog about access to the calendar
  await page.locator('next-event-card, own-event-row').getByText('Three Surprise Guests').waitFor();
  equal(await paid(), before + 1);

  // The form no longer has the paid seat selected, so that the user can't pay for it again by mistake.
  await page.goto('/event/event-three-surprise-guests/DEFAULT');
  await button('Get Tickets').click();
  await button('One more A seat').waitFor();
  equal(await button('Get tickets').count(), 0);
});

test('announces the tickets on any page when a payment with an unknown outcome succeeds later', async () => {
  const { page } = app;
  const before = await paid();
  await choose('Saturday', 'harbour-lights-festival');
  let arrive = () => {};
  await page.route('**/payments', (route) => {
    const request = route.request();
    if (request.method() !== 'POST') return route.fallback();
    arrive = () => void fetch(request.url(), { method: 'POST', body: request.postData() });
    return route.abort();
  });
  await button('Pay now with card ending 5100').click();
  await page.getByText('We could not find out whether your payment has worked').waitFor();
  await button('Close').click();
  await button('Get Tickets').click();
  await button('One more Saturday').waitFor();
  equal(await button('Get tickets').count(), 0);
  await button('Close').click();

  arrive();
  await page.goto('/tabs/tabs/discover');
  await page.locator('ion-toast', { hasText: 'Harbour Lights' }).getByText("You've got tickets!").waitFor();
  equal(await paid(), before + 1);
});
