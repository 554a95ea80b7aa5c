/*
 * Tests the list of the user's bookings and the summary that opens from it: notifications, changes
 * by the venue or on another phone, removal, offline use and recovery from errors. Several tests
 * change the backend's records directly and then send a push or a `visibilitychange` event, which
 * makes the app load the new state. The list also holds tables at events, which come from a
 * separate request.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import type { Request } from 'playwright-core';
import { ann } from '../local-backend/subjects/users/demo-accounts.ts';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';
import { touch } from './touch.ts';

const app = useApp();

const summary = () => app.page.locator('ion-modal booking-summary');
const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const row = (text: string) => app.page.locator('booking-row', { hasText: text });
/**
 * Returns the titles in the order of the list, as they are now. Wait for the expected rows before
 * calling it.
 */
const titles = () => app.page.locator('booking-row h3').allTextContents();

async function remove(title: string, answer = 'Yes'): Promise<void> {
  // A row that is still closing ignores a swipe.
  await app.page.locator('.item-sliding-closing').waitFor({ state: 'detached' });
  // The swipe starts 340 px from the row's left edge and moves 200 px to the left, which uncovers
  // the button "Remove". The row must be visible, or it has no position.
  const { x, y } = (await row(title).boundingBox())!;
  await touch(app.page, { x: x + 340, y: y + 20, byX: -200 });
  // Only one question is answered below, so a second one from the double tap would stay open over
  // the list.
  await row(title).getByRole('button', { name: 'Remove' }).dblclick();
  await button(answer).tap();
}

test('opens a declined booking from its notification once, and cancels its reminder', async () => {
  const { page } = app;
  const bookings = await storedRecords(app.backend, 'Bookings');
  const { id } = bookings.find(({ status, userName }) => status === 'INACTIVE' && userName === 'Ann Maree')!;
  // Must come before `goto`: the script runs ahead of the app's own code, which then finds this
  // reminder when it asks the phone.
  await page.addInitScript(`globalThis.phoneAnswers = {
    'LocalNotifications.getAll': { notifications: [{ id: 7, title: '🗓 Zelk Booking Reminder', body: 'An open request' }] },
  }`);
  await page.goto(`/bookings?user=ann&device=android&type=booking&id=${id}`);
  await summary().getByText('Our largest table seats six.').waitFor();
  await page.waitForFunction("phoneCalls.some(({ name }) => name === 'LocalNotifications.cancel')");
  await summary().getByText('View Zelk Page').tap();
  await page.locator('entity').getByRole('button', { name: 'back' }).last().tap();
  // The address still named the booking when the app started. This tap reaches the list only if
  // the booking hasn't opened again after the visit to the venue's page.
  await row('Declined').tap();
  // The modal may still be sliding in, and a tap would miss its button. A dispatched click event needs no position.
  await summary().getByText('Our largest table seats six.').waitFor();
  await summary().locator('modal-header ion-button').dispatchEvent('click');
  await summary().waitFor({ state: 'detached' });
  deepEqual((await titles()).at(-1), 'Otter & Thistle');
});

test("updates the list and the open booking when a push announces the venue's answer", async () => {
  const { page, backend } = app;
  const post = (path: string, body: object) =>
    fetch(`${backend.address}${path}`, { method: 'POST', body: JSON.stringify(body) });
  await page.goto('/tabs/tabs/account/bookings/PENDING?user=ann&device=android');
  await row('Salt & Ember').getByText('Pending').waitFor();
  // Until the user's record holds the token of this phone, a push to the user would not arrive
  // here.
  await page.waitForFunction(`store.getObject('currentUser').pushTokens?.[0]?.token === sessionStorage['push-token']`);
  const bookings = await storedRecords(backend, 'Bookings');
  await row('Salt & Ember').tap();
  await summary().getByText('This is a booking enquiry.').waitFor();
  const booking = bookings.find(({ entityTitle, status }) => entityTitle === 'Salt & Ember' && status === 'PENDING')!;
  // Change the record before sending the push. The push names the booking but not its new status,
  // so the app has to load that from the backend.
  await post('/test/records/Bookings', { ...booking, status: 'INACTIVE' });
  const extra = { type: 'booking', id: booking.id };
  await post('/push/send', { userId: booking.userId, title: 'Salt & Ember', body: 'We are full.', extra });
  await row('Salt & Ember').getByText('Declined').waitFor();
  // The summary has stayed open since the tap above, so it must change along with the row behind
  // it.
  await summary().getByText('Your booking was not accepted').waitFor();
  await button('Remove This Booking').tap();
  await row('Salt & Ember').waitFor({ state: 'detached' });
});

test('closes an open booking and says so when it is cancelled on another phone', async () => {
  const { page } = app;
  const other = await app.secondPhone();
  // A confirmed booking and an open request, since both can be cancelled by the user.
  for (const [status, title] of [
    ['ACTIVE', 'The Second Verse'],
    ['PENDING', 'Harbour Lights Festival'],
  ]) {
    for (const phone of [page, other]) {
      await phone.goto(`/tabs/tabs/account/bookings/${status}?user=ann`);
      await phone.locator('booking-row', { hasText: title }).tap();
    }
    await other.getByRole('button', { name: 'Cancel Your Booking' }).tap();
    await other.getByRole('button', { name: 'Yes' }).tap();
    await other.locator('booking-row', { hasText: title }).waitFor({ state: 'detached' });
    // The first phone gets no push about this, and notices the change when the user returns to the
    // app.
    await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
    await page.getByText('This booking was cancelled.').waitFor();
    await summary().waitFor({ state: 'detached' });
    // The message is meant for the phone that didn't cancel. The first phone has already shown it
    // by now, so the other one has had time to show it too.
    equal(await other.locator('ion-toast').count(), 0);
  }
});

test('keeps an unanswered request in the list the next day, and removes it without a question', async () => {
  // New York is behind UTC, so in the evening its date is still the day before the UTC date.
  // `newPhone` also replaces `app.page`, which the helpers use.
  const page = await app.newPhone({ timezoneId: 'America/New_York' });
  await page.goto('/tabs/tabs/account/bookings/PENDING?user=ann');
  await row('The Late Edition').getByText("The venue didn't answer").tap();
  await summary().getByText("The venue didn't answer").waitFor();
  // `count` doesn't wait, so this must follow the check that the summary has been filled.
  deepEqual(await summary().getByText('Order A Ride').count(), 0);
  // No "Yes" follows here, unlike in `remove`: the row must disappear without a question.
  await button('Remove This Booking').tap();
  await row('The Late Edition').waitFor({ state: 'detached' });
  deepEqual((await titles()).at(-1), 'Otter & Thistle');
});

test('shows the bookings offline', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/bookings?user=ann');
  // One row is a table at an event and the other a table at a venue. Both must be there before the
  // titles are read, or the comparison could start from half a list.
  await row('Disco for Beginners').waitFor();
  await row('Skyline Nine').waitFor();
  const before = await titles();
  // Takes effect on the next page load, so the `goto` must follow.
  await app.startOffline();
  await page.goto('/tabs/tabs/account/bookings');
  await row('Skyline Nine').waitFor();
  deepEqual(await titles(), before);
  await row('Skyline Nine').tap();
  await summary().getByText('Skyline Nine').first().waitFor();
});

test('retries after the bookings fail to load, and removes a row once its booking is deleted', async () => {
  const { page } = app;
  // The list needs both requests. They fail until `unroute`, so an automatic retry can't fill the
  // list before "Try Again" appears.
  const isList = (request: Request) => /listUserBookings|tableBookings/.test(request.postData() ?? '');
  await page.route('**/graphql', (route) => (isList(route.request()) ? route.abort() : route.fallback()));
  await page.goto('/tabs/tabs/account/bookings?user=ann');
  await button('Try Again').waitFor();
  await page.unroute('**/graphql');
  await app.tryAgain(row('Skyline Nine'));

  // The answer "No" must keep the row, which the next removal needs.
  await remove('Skyline Nine', 'No');
  await app.troubleNext('deleteBookings', { answer: 'error' });
  await remove('Skyline Nine');
  await page.getByText('Unable to delete your table booking.').waitFor();
  // The loading indicator lies over the list and would catch the next swipe.
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  await remove('Skyline Nine');
  await row('Skyline Nine').waitFor({ state: 'detached' });
  await page.locator('ion-loading').waitFor({ state: 'detached' });
  await remove('Disco for Beginners');
  await row('Disco for Beginners').waitFor({ state: 'detached' });
  deepEqual((await titles()).slice(0, 2), ['The Blue Room', 'Casa Lumen']);
});

test('marks a table as cancelled when its event is called off, and removes it without a question', async () => {
  const { page, backend } = app;
  const disco = 'event-disco-for-beginners';
  // The record refers to the user in two ways: `userId` holds the id, and `owners` the user name
  // of the account.
  const [userId, owners, tableId] = [ann.id, [ann.cognitoUsername], 'table-disco-for-beginners-1'];
  const request = { userId, owners, eventId: disco, tableId, status: 'ACTIVE' };
  await changeRecord(backend, 'TableBookingRequest', 'table-request-1', request);
  await page.goto('/tabs/tabs/account/bookings?user=ann&device=android');
  await row('Disco for Beginners').getByText('Confirmed').waitFor();
  await page.waitForFunction(`store.getObject('currentUser').pushTokens?.[0]?.token === sessionStorage['push-token']`);
  // As with a venue's answer, the event must be changed before the push tells the app about it.
  await changeRecord(backend, 'Event', disco, { status: 'DELETED' });
  const extra = { id: disco, action: 'DELETE' };
  const push = { userId, title: 'Disco for Beginners', body: 'Called off', route: ['my-event', disco], extra };
  await fetch(`${backend.address}/push/send`, { method: 'POST', body: JSON.stringify(push) });
  await row('Disco for Beginners').getByText('Cancelled').waitFor();

  const ownEvent = page.locator('my-event-page');
  // The id joins the user and the event with "#". Unencoded, the browser would take the rest as a
  // fragment, and the app would get the user's part alone as the path.
  await page.goto(`/my-event/${encodeURIComponent(`${userId}#${disco}`)}`);
  await ownEvent.locator('event-tables', { hasText: 'Event Cancelled' }).getByText('Sofa by the dance floor').tap();
  await button('Remove This Booking').tap();
  await ownEvent.locator('event-tables').getByText('Sofa').waitFor({ state: 'detached' });
});
