/*
 * Takes buyers through choosing, paying for and claiming tickets, against a local backend whose
 * records the tests read and change directly. Between two steps, a test may edit a record, spoil
 * the next call of an operation or hold an answer back, which creates situations that a user can't
 * bring about on demand. The page alone can't prove that nobody paid twice, so many tests also
 * compare stored records or numbers of calls with those from before the payment. Trouble, held
 * answers and request listeners have to be set up before the tap that they concern.
 */
import { equal, ok } from 'node:assert/strict';
import { test } from 'node:test';
import { clockIn } from '../local-backend/subjects/shared/demo-dates.ts';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

/**
 * These helpers read `app.page` at each call instead of keeping a page, so they act on whichever
 * page is current.
 */
const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const toast = (text: string) => app.page.locator('ion-toast').getByText(text);
const sum = (text: string) => app.page.locator('buy-tickets').getByText(text, { exact: true });

/**
 * Loads the page anew and signs in as ann. A second call in the same test therefore works like a
 * restart of the app: only what the app has saved survives.
 */
async function openTickets(event: string): Promise<void> {
  await app.page.goto(`/event/event-${event}/DEFAULT?user=ann`);
  await button('Get Tickets').click();
}

const stored = (model: string) => storedRecords(app.backend, model);
const change = (model: string, id: string, changes: object) => changeRecord(app.backend, model, id, changes);

async function typeNewCard(): Promise<void> {
  await button('Pay with new card').click();
  await app.page.getByLabel('Card number').fill('4242424242424242');
  await app.page.getByLabel('Expiry date').fill('1239');
  await app.page.getByLabel('Security code').fill('123');
}

test('buys a ticket for a friend who was named before a restart, and pays once despite a lost response', async () => {
  const { page } = app;
  const declined = { brand: 'visa', last4: '0002', exp_month: 12, exp_year: 2099 };
  // The saved card is turned into one that gets declined, which also changes the last digits in
  // the label of the pay button.
  await change('PaymentMethod', 'pm_visa_4242', { card: declined });
  await openTickets('smoke-fire-supper');
  // The double click adds two tickets, and the second one brings the field "Attendee name 2".
  await button('One more A seat at the table').dblclick();
  await page.getByPlaceholder('Attendee name 2').fill('Thandi');
  // After this reload no ticket is chosen again, so the form has to restore both tickets and the
  // friend's name by itself.
  await openTickets('smoke-fire-supper');
  await button('Get tickets').click();

  await button('Pay now with card ending 0002').click();
  await toast('Your payment was not successful').waitFor();
  await typeNewCard();
  // The payment goes through at the backend, but the page doesn't get the response. The app has to
  // find out the outcome instead of paying again.
  await app.troubleNext('confirmCardPayment', { answer: 'lost' });
  await page.locator('card-form').getByRole('button', { name: 'Pay now' }).dblclick();
  await page.getByText("You've got tickets!").waitFor();
  const payments = await stored('PaymentIntent');
  // The declined attempt may leave a payment as well, so only succeeded ones count. A second one
  // could come from the double click or from a retry after the lost response.
  equal(payments.filter(({ status }) => status === 'succeeded').length, 1);

  // The app asks for access to the calendar after the user has seen the tickets.
  await button('Close').click();
  await button('Maybe Later').click();
  await page.getByText("You're going").waitFor();
  await page.goto('/tickets');
  await page.locator('own-tickets ion-item', { hasText: 'Smoke & Fire Supper' }).filter({ hasText: 'Thandi' }).click();
  await page.getByRole('img', { name: /^QR code/ }).waitFor();
});

test('doesn’t charge twice if the outcome of a payment is unknown, even after a sign-out', async () => {
  const { page } = app;
  // Returns the number of succeeded payments, not a yes or no, so that it can be compared with
  // `before`.
  const isPaid = async () => (await stored('PaymentIntent')).filter(({ status }) => status === 'succeeded').length;
  const before = await isPaid();
  await openTickets('smoke-fire-supper');
  await button('One more A seat at the table').click();
  await button('Get tickets').click();
  await typeNewCard();
  await app.troubleNext('confirmCardPayment', { answer: 'lost' });
  // Together with the lost response and the aborted requests below, this keeps the outcome from
  // the app until `answer()` is called.
  const answer = await app.holdBack('listTicketsByPaymentIntent');
  const noAnswer = (url: URL) => url.pathname.endsWith('/payments');
  // Only GET requests fail. Other methods to the same address continue, so the block affects
  // looking up payments and not sending them.
  await page.route(noAnswer, (route) => (route.request().method() === 'GET' ? route.abort() : route.continue()));
  await page.locator('card-form').getByRole('button', { name: 'Pay now' }).click();
  await toast('We could not find out whether your payment has worked').waitFor();
  // The money has been taken although the page can't tell, which is the state in which a second
  // try would charge twice.
  equal(await isPaid(), before + 1);

  await page.goto('/tabs/tabs/account');
  await button('Settings').click();
  await button('Sign Out').click();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  // The outcome becomes available only after the sign-out, so the app can't have settled the
  // matter before it.
  await page.unroute(noAnswer);
  answer();
  // The same user has to see the tickets of the earlier payment here, without paying again.
  await page.goto('/event/event-smoke-fire-supper/DEFAULT?user=ann');
  await page.getByText("You've got tickets!").waitFor();
  equal(await isPaid(), before + 1);
});

test('pays on the next try after the phone’s payment sheet has failed', async () => {
  const { page } = app;
  await page.addInitScript(`phoneAnswers = { 'Stripe.presentPaymentSheet': { paymentResult: 'paymentSheetFailed' } }`);
  await page.goto('/event/event-harbour-lights-festival/DEFAULT?user=ann&device=ios');
  await button('Get Tickets').click();
  await button('One more Saturday').click();
  await button('Get tickets').click();
  await button('Pay with new card').click();
  await toast('Your payment was not successful').waitFor();

  // The page isn't reloaded, so the init script doesn't run again and the second tap no longer
  // meets the failure.
  await page.evaluate('phoneAnswers = {}');
  await button('Pay with new card').click();
  await button('Go to tickets').waitFor();
});

test('makes one ticket free with a coupon, but not two, and claims it once on a double tap', async () => {
  const { page } = app;
  const before = await stored('Ticket');
  await openTickets('disco-for-beginners');
  await button('One more Before eleven').click();
  // The spaces around the code are part of the test: the app has to recognise the coupon in spite
  // of them.
  await page.getByRole('textbox', { name: 'Have a discount code?' }).fill(' FIRSTDANCE ');
  await button('Apply').click();
  await sum('Free').waitFor();
  await button('One more Before eleven').click();
  // `waitFor` throws if several elements match, so `last()` picks one of them.
  await sum('R120.00').last().waitFor();
  await button('One less Before eleven').click();
  await button('Claim tickets').dblclick();
  await button('Go to tickets').waitFor();
  // One ticket more, not two, shows that the second tap of the double click claimed nothing.
  equal((await stored('Ticket')).length, before.length + 1);
});

test('claims free tickets once, even if the response is lost, and lists them among the user’s tickets', async () => {
  const { page } = app;
  // Two tickets are claimed in one call here, so the number of calls is what reveals a repeated
  // claim after the lost response.
  const claimsBefore = await app.callsOf('createEventTicket');
  await page.goto('/event/repeat-event-the-tent-of-small-planets/REPEAT?user=ann');
  await button('Get Tickets').click();
  await button('One more A cushion').dblclick();
  await app.troubleNext('createEventTicket', { answer: 'lost' });
  await button('Claim tickets').dblclick();
  await button('Go to tickets').dblclick();

  await page.waitForURL('**/tickets');
  const rows = page.locator('own-tickets ion-item', { hasText: 'The Tent of Small Planets' });
  // `count()` doesn't wait, so wait for the second row first. The count then rules out a third.
  await rows.nth(1).waitFor();
  equal(await rows.count(), 2);
  equal(await app.callsOf('createEventTicket'), claimsBefore + 1);

  await button('Maybe Later').click();
  await page.locator('my-events ion-back-button').click();
  await page.waitForURL('**/tabs/tabs/account');
});

test('charges nothing if another buyer gets the last ticket before the payment', async () => {
  const { page } = app;
  const counter = 'event-songs-in-small-rooms-sold-1';
  await page.goto('/event/event-songs-in-small-rooms/DEFAULT?user=ann');
  await button('Get Tickets').waitFor();
  // The number of tickets left changes after the event's page has loaded. The form has to show the new number.
  await change('VariationCounter', counter, { amountSoldCounter: 37 });
  await button('Get Tickets').click();
  await page.getByText('(3 left)').waitFor();
  await button('One more All five rooms').click();
  await button('Get tickets').click();
  await button('Pay with new card').waitFor();

  // The last tickets go while the payment step is already open, so the numbers that the form has
  // loaded are out of date.
  await change('VariationCounter', counter, { amountSoldCounter: 40, isSoldOut: true });
  const paymentsBefore = await app.callsOf('confirmCardPayment');
  // Even with trouble on the next look at the event, the app has to notice the sale before it
  // confirms a payment.
  await app.troubleNext('getEvent', { answer: 'drop' });
  await button('Pay now with card ending 5100').click();
  await toast('One or more of your ticket types have just sold out').waitFor();
  await page.getByText('SOLD OUT', { exact: true }).waitFor();
  equal(await button('Get tickets').count(), 0);
  equal(await app.callsOf('confirmCardPayment'), paymentsBefore);
});

test('charges nothing if the event is cancelled while the buyer enters a card', async () => {
  const { page } = app;
  await openTickets('supper-in-soho');
  await button('One more Supper').click();
  await button('Get tickets').click();
  await typeNewCard();
  // The event was still on sale when the form opened and the card was typed, so only a check at
  // the time of payment can stop the charge.
  await change('Event', 'event-supper-in-soho', { status: 'DELETED' });

  const paymentsBefore = await app.callsOf('confirmCardPayment');
  await app.troubleNext('getEvent', { answer: 'error' });
  await page.locator('card-form').getByRole('button', { name: 'Pay now' }).click();
  await toast('One or more of your ticket types are not available anymore').waitFor();
  await page.getByText('UNAVAILABLE', { exact: true }).waitFor();
  equal(await app.callsOf('confirmCardPayment'), paymentsBefore);
});

test('shows the new date and starts a new payment if the event is moved while the buyer enters a card', async () => {
  const { page } = app;
  const id = 'event-three-surprise-guests';
  await openTickets('three-surprise-guests');
  await page.getByText('Fri 29th May 8:00pm').waitFor();
  await button('One more A seat').click();
  await button('Get tickets').click();
  await typeNewCard();
  // 18:00 UTC is 20:00 in Cape Town, which the page shows as 8:00pm. Only the day differs from the
  // old date.
  const startDate = '2026-05-27T18:00:00.000Z';
  // `dateTime` holds the same moment as `startDate` in milliseconds, so change them together.
  await change('Event', id, { startDate, endDate: '2026-05-27T21:00:00.000Z', dateTime: Date.parse(startDate) });

  const paymentsBefore = await app.callsOf('confirmCardPayment');
  await page.locator('card-form').getByRole('button', { name: 'Pay now' }).click();
  const news = page.getByRole('alertdialog', { name: 'This event has changed' });
  // The `s` flag lets the pattern span line breaks between the old date and the new one.
  await news.getByText(/Fri 29th May 8:00pm.*Wed 27th May 8:00pm/s).waitFor();
  equal(await app.callsOf('confirmCardPayment'), paymentsBefore);
  await news.getByRole('button').click();

  // The order made before the move carries the old date, so the next tap has to create another
  // one. Its request must already contain the new date.
  const order = page.waitForRequest((request) => !!request.postData()?.includes('stripeCreatePaymentIntent('));
  await button('Get tickets').click();
  ok((await order).postData()!.includes('27th May 8:00pm'));
  await button('Pay now with card ending 5100').click();
  await page.getByText("You've got tickets!").waitFor();
});

test('asks for another option if the chosen one is gone, and shows late changes of price or name', async () => {
  const { page } = app;
  const id = 'event-harbour-lights-festival';
  // `deck` and `drinks` point into this `config`, and each change sends the whole of it. Later
  // changes therefore include the earlier ones: the removed drink stays removed when the price and
  // the title change.
  const { config } = (await stored('Event')).find((event) => event.id === id);
  const [deck] = config.ticketConfig.variations.filter(({ title }: { title: string }) => title === 'Upper deck');
  const [drinks] = deck.additionalOptions;
  await openTickets('harbour-lights-festival');
  await button('One more Upper deck').click();
  await page.getByRole('radio', { name: 'Gin and tonic' }).click();
  await button('Save choices').click();
  drinks.options = drinks.options.filter(({ title }: { title: string }) => title !== 'Gin and tonic');
  await change('Event', id, { config });
  await button('Get tickets').click();
  await toast('One of your tickets requires all attendees').waitFor();
  await button('options for attendee 1, still to choose').click();
  await page.getByRole('radio', { name: 'Rhubarb fizz' }).click();
  // The removed drink must not be offered any more, which leaves one choice.
  equal(await page.getByRole('radio').count(), 1);
  await button('Save choices').click();

  // The order stays unfinished until `goOn()` is called, so the price can change while the page
  // already shows the payment step.
  const goOn = await app.holdBack('stripeCreatePaymentIntent');
  await button('Get tickets').click();
  await page.getByText('Booking fee').waitFor();
  deck.price = 1000;
  await change('Event', id, { config });
  goOn();
  await page.getByText('The price has changed since you looked.').waitFor();
  await sum('R1,000.00').waitFor();
  await sum('R1,080.30').waitFor();

  Object.assign(deck, { title: 'Lower deck', price: 500 });
  await change('Event', id, { config });
  // Here the change comes after the order is ready. The tap on the pay button has to show the old
  // and new names and also request a new order, without another tap on "Get tickets".
  const order = page.waitForRequest((request) => !!request.postData()?.includes('stripeCreatePaymentIntent('));
  await button('Pay now with card ending 5100').click();
  await page
    .getByRole('alertdialog')
    .getByText(/Upper deck, Rhubarb fizz.*Lower deck, Rhubarb fizz/s)
    .waitFor();
  ok((await order).postData()!.includes('Lower deck'));
  await sum('R500.00').waitFor();
});

test('applies a coupon without a tap on "Apply", until the coupon is withdrawn', async () => {
  const { page } = app;
  const code = page.getByRole('textbox', { name: 'Have a discount code?' });
  await openTickets('harbour-lights-festival');
  await button('One more Saturday').click();
  await code.fill('disco50'); // this coupon belongs to another organiser
  // Nobody taps "Apply", so this button has to check the code and must not go on to payment with a
  // wrong one.
  await button('Get tickets').click();
  await page.getByText("We couldn't find this coupon").waitFor();

  // Phone keyboards type lowercase letters, so the case must not matter.
  await code.fill('pier10');
  // A failed check must not be reported as an unknown coupon. The trouble concerns a single call,
  // so the same code works on the next tap.
  await app.troubleNext('listCouponsByCode', { answer: 'error' });
  await button('Get tickets').click();
  await page.getByText("We couldn't check this coupon, please try again").waitFor();

  await button('Get tickets').click();
  await page.getByText('Coupon PIER10').waitFor();
  await button('Back to details').click();
  // PIER10 takes a tenth off: 350 - 35 = 315. The full R350.00 returns below when the coupon is
  // withdrawn.
  await sum('R315.00').waitFor();
  // A form that is opened again has the same tickets and the same coupon.
  await button('Close').click();
  // Without this wait, the sum could be found in the old form while it is still closing.
  await page.locator('buy-tickets').waitFor({ state: 'detached' });
  await button('Get Tickets').click();
  await sum('R315.00').waitFor();

  await change('Coupon', 'coupon-pier10', { status: 'INACTIVE' });
  // The first tap only reports the withdrawn coupon and shows the full price. It takes a second
  // tap to go on, so nobody pays more than they have seen.
  await button('Get tickets').click();
  await page.getByText('This coupon is not valid anymore').waitFor();
  await sum('R350.00').last().waitFor();
  await button('Get tickets').click();
  await button('Pay with new card').waitFor();
  equal(await page.getByText('Coupon PIER10').count(), 0);
});

/** The start times of a repeating event in the time zone of Cape Town, earliest first. */
async function datesOf(event: string) {
  const dates = (await stored('Occurence')).filter(({ repeatEventId }) => repeatEventId === event);
  // Sorting as text gives the order in time as long as the dates share one ISO format.
  const starts = dates.map(({ startDate }) => startDate as string).sort();
  return starts.map((start) => clockIn('Cape Town', new Date(start)));
}

test('shows dates in Cape Town time to a buyer in New York, in the calendar, order and ticket', async () => {
  const page = await app.newPhone({ timezoneId: 'America/New_York' });
  const id = 'repeat-event-the-borrowed-umbrella';
  // Skips the earliest date and takes the second one, so the buyer has to choose a date in the
  // calendar.
  const [, date] = await datesOf(id);
  await page.goto(`/event/${id}/REPEAT?user=ann`);
  await button('Get Tickets').click();
  const row = page.locator('date-row > button');
  // Open the date picker. It is already open if the event's next date is sold out.
  if ((await row.getAttribute('aria-expanded')) === 'false') await row.click();
  await button(date.format('ddd D MMM')).click();
  // New York is six or seven hours behind Cape Town, so a time formatted in the browser's own zone
  // wouldn't match this text.
  const when = date.format('ddd D MMM YYYY - h:mm A');
  await row.getByText(when).waitFor();

  await button('One more A seat').click();
  const order = page.waitForRequest((request) => !!request.postData()?.includes('stripeCreatePaymentIntent('));
  await button('Get tickets').click();
  ok((await order).postData()!.includes(when));
  await page.getByText(date.format('MMM D, YYYY HH:mm')).waitFor();
  await button('Pay now with card ending 5100').click();
  await button('Go to tickets').click();
  await button('Maybe Later').click(); // closes the dialog about access to the calendar
  const ticket = page.locator('own-tickets ion-item', { hasText: 'The Borrowed Umbrella' });
  await ticket.getByText(date.format('ddd D')).click();
  await page.locator('ticket-details').getByText(date.format('dddd D MMMM, YYYY h:mm A')).waitFor();
});

test('shows the hour on tickets for two shows on the same day, in the venue’s time zone', async () => {
  const page = await app.newPhone({ timezoneId: 'Australia/Sydney' });
  const id = 'repeat-event-the-tent-of-small-planets';
  // The third and fourth shows have to fall on the same day, because `claim` chooses a day first
  // and then an hour. Sydney is eight or nine hours ahead of Cape Town, so the browser's own zone
  // would give other hours and perhaps another day.
  const shows = (await datesOf(id)).slice(2, 4);
  await page.goto(`/event/${id}/REPEAT?user=ann`);
  const claim = async (show: (typeof shows)[number]) => {
    await button('Get Tickets').click();
    await page.locator('date-row > button').click();
    await button(show.format('ddd D MMM')).click();
    await button(show.format('h:mm A')).click();
    await button('One more A cushion').click();
    await button('Claim tickets').click();
    await button('Go to tickets').waitFor();
  };
  await claim(shows[0]);
  await button('Close').click();
  await button('Maybe Later').click();
  await claim(shows[1]);
  await button('Go to tickets').click();
  for (const show of shows) {
    // The two tickets differ only in the hour, so the exact text has to include it.
    await page.locator('own-tickets ion-item').getByText(show.format('ddd D h:mma'), { exact: true }).waitFor();
  }
});
