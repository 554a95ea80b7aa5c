/*
 * Follows tickets from payment or claim to the list, the single ticket and its code, with and
 * without a connection. Several tests first load the list as Ann, so that it is saved on the
 * phone, and then cut off or change the backend to see what the app shows on its own. Others
 * change what happens to a ticket: its payment check is lost, its event is postponed or cancelled,
 * or it is withdrawn. The helpers at the top look elements up anew on each call, so they also work
 * after a restart.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import { changeRecord } from '../local-backend/test-support.ts';
import { inDays } from '../local-backend/subjects/shared/demo-dates.ts';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { useApp } from './app.ts';
import { scrollTo } from './venue-page.ts';

const app = useApp();

const rows = () => app.page.locator('own-tickets ion-item');
/**
 * Matches a code with any number, which makes it the right one for proving that no code is shown.
 * `code` below also requires a complete demo number.
 */
const codes = () => app.page.locator('individual-ticket').getByRole('img', { name: /^QR code/ });
const code = () => app.page.locator('individual-ticket').getByRole('img', { name: /^QR code ZT-DEMO-\d+$/ });

test('opens a saved ticket when the app starts without a response from the backend', async () => {
  const { page } = app;
  await page.goto('/tickets?user=ann');
  await rows().first().waitFor();
  // This handler never answers, so requests stay open and the app doesn't even get an error. It
  // has to show the saved ticket without waiting for either.
  await page.route('**/graphql', () => undefined);

  await page.goto('/tickets');
  await rows().filter({ hasText: 'Thandi Mokoena' }).tap();
  await code().waitFor();
  equal(await page.locator('individual-ticket .name').textContent(), 'Thandi Mokoena');

  // The reload starts the app on the ticket itself, without the list that led to it the first
  // time.
  await page.reload();
  await code().waitFor();
});

test('loads all tickets without scrolling, keeps the visible rows, and leaves out used tickets', async () => {
  const { page } = app;
  await page.goto('/tickets?user=ann');
  await rows().first().waitFor();
  // The mark shows whether this element survives while further tickets are added. A list drawn
  // anew would lose it.
  await rows()
    .first()
    .evaluate((row) => row.setAttribute('data-first', ''));
  // Counting starts at 0, so this is the 21st row. It has to appear although nothing has scrolled
  // the list.
  await rows().nth(20).waitFor();
  equal(await page.locator('own-tickets [data-first]').count(), 1);
  equal(await rows().filter({ hasText: 'Piano After Dark' }).count(), 2);
});

test('adds paid tickets and their event after the next sign-in if the app was closed after paying', async () => {
  const { page } = app;
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  // Loads the app anew each time. The second call therefore finds only what was saved about the
  // first payment.
  const chooseSeat = async () => {
    await page.goto('/event/event-smoke-fire-supper/DEFAULT?user=ann');
    await button('Get Tickets').click();
    await button('One more A seat at the table').click();
    await button('Get tickets').click();
  };
  await chooseSeat();
  await button('Pay now with card ending 5100').click();
  await page.getByText('Your payment has gone through.').waitFor();

  // As long as the app can't check whether the first payment has succeeded, it must refuse a second one.
  await app.loseAll('listTicketsByPaymentIntent');
  await chooseSeat();
  await page.locator('ion-toast').getByText('We could not find out whether your payment has worked').waitFor();

  // The toast proves that the app has remembered the unfinished payment. The user now signs out
  // before it is settled, so the tickets have to be found at the next sign-in.
  await page.goto('/tabs/tabs/account');
  await button('Settings').click();
  await button('Sign Out').click();
  await page.getByRole('link', { name: 'Look around' }).waitFor();
  // Ends the loss of the payment check after the sign-out but before the sign-in, which needs the
  // answer to add the tickets.
  await page.unrouteAll();
  // Skip the dialog about access to the calendar. It could open before or after the tap on "Go".
  await page.addInitScript(`localStorage['CapacitorStorage.asked-for-calendar'] = 'true'`);
  await app.signInByPhone(ann.phone);
  await page.locator('ion-toast').getByText("You've got tickets!").waitFor();
  await page.locator('ion-toast').getByRole('button', { name: 'Go' }).click();
  await rows().filter({ hasText: 'Smoke & Fire Supper' }).waitFor();
  await page.locator('ion-segment-button', { hasText: 'Events' }).tap();
  await page.locator('my-events').getByText('Smoke & Fire Supper').waitFor();
});

test('shows newly claimed tickets offline, with a notice that the list could not be updated', async () => {
  const { page } = app;
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await page.goto('/event/repeat-event-the-tent-of-small-planets/REPEAT?user=ann');
  await button('Get Tickets').click();
  await button('One more A cushion').click();
  // Claiming still works, but the list can't be refreshed afterwards. The new ticket can thus
  // reach the phone only through the claim itself.
  await app.loseAll('listUserTickets');
  await button('Claim tickets').click();
  await button('Go to tickets').waitFor();

  const connect = await app.startOffline();
  await page.goto('/tickets');
  const failure = page.locator('own-tickets').getByText('No internet has been detected!');
  await failure.waitFor();
  await rows().filter({ hasText: 'The Tent of Small Planets' }).tap();
  // Uses `codes` because this ticket is newly made, and the test makes no assumption about the
  // form of its number.
  await codes().waitFor();
  await page.goBack();
  await connect();
  // More than 20 rows show that the full list has been loaded after reconnecting. The notice has
  // to disappear along with that.
  await rows().nth(20).waitFor();
  await failure.waitFor({ state: 'detached' });
});

test('shows the new date on a ticket for a postponed event, and no code on one for a cancelled event', async () => {
  const { page } = app;
  // Computed from today, as the demo dates move with it. The ticket shows the short form and the
  // event the full one: "Wed" and "Wednesday", for example.
  const weekday = inDays(3).toLocaleDateString('en', { weekday: 'long' });
  await page.goto('/my-event/tickets?user=ann');
  await rows().filter({ hasText: 'The Sourdough Clinic' }).getByText(weekday.slice(0, 3)).waitFor();
  await page.locator('ion-segment-button', { hasText: 'Events' }).tap();
  await page.locator('own-event-row').filter({ hasText: 'The Sourdough Clinic' }).getByText(weekday).waitFor();

  await page.locator('ion-segment-button', { hasText: 'Tickets' }).tap();
  await rows().filter({ hasText: 'The Cancelled Picnic' }).filter({ hasText: 'Cancelled' }).tap();
  // `count` doesn't wait, so the refusal has to be visible before the checks for 0 below. They
  // could otherwise pass on a page that is still empty.
  await page.locator('individual-ticket .refusal').waitFor();
  await page.locator('individual-ticket').getByText('Ticket number').waitFor();
  equal(await page.locator('ticket-details link-row', { hasText: 'The Cancelled Picnic' }).count(), 0);
  equal(await codes().count(), 0);
});

test('removes the code of an open ticket when the ticket is withdrawn, and no longer lists it offline', async () => {
  const { page, backend } = app;
  const ofEvent = () => page.locator('event-tickets link-row');
  await page.goto('/tabs/tabs/account/events?user=ann');
  await page.locator('own-event-row', { hasText: 'Harbour Lights Festival' }).tap();
  await scrollTo(page, 'event-tickets link-row');
  await ofEvent().filter({ hasText: 'Pieter Vosloo' }).waitFor();
  // Kept so that the same event can be opened directly once the phone is offline.
  const eventPage = page.url();

  await page.goto('/tickets');
  await rows().filter({ hasText: 'Pieter Vosloo' }).tap();
  await code().waitFor();
  // Changes the record in the backend behind the app's back, so the open ticket still shows its
  // code at this moment.
  await changeRecord(backend, 'Ticket', 'ticket-6', { status: 'INACTIVE' });
  // Acts as if the user had returned to the app, which makes it check the open ticket again.
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await page.getByText('This ticket is no longer valid').waitFor();
  equal(await codes().count(), 0);

  // Without a connection, the event's page can list only saved tickets. Pieter's must have been
  // removed from those as well.
  await app.startOffline();
  await page.goto(eventPage);
  await scrollTo(page, 'event-tickets link-row');
  // Depending on the date, the demo data has one or two tickets for Ann.
  deepEqual([...new Set(await ofEvent().locator('p').allTextContents())], ['Ann Maree']);
});
