/*
 * Follows bookings from the form to the list of bookings, and compares what the page shows with
 * what the backend has stored. The helpers open a venue with a filled-in link, find parts of the
 * page, and read or write records behind the app's back. Several tests lose, delay or hold back a
 * response to check that a booking is neither doubled nor forgotten. Bookings are looked up by
 * their start, so the tests mostly keep to start times of their own.
 */
import { deepEqual, equal } from 'node:assert/strict';
import { test } from 'node:test';
import dayjs from 'dayjs';
import type { Page } from 'playwright-core';
import { storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

/** The day of the bookings: three days ahead, so that all its hours are in the future in every time zone. */
const day = dayjs().add(3, 'day').format('YYYY-MM-DD');

/** A time on the day of the bookings, in the venues' time zone: `at(19.5)` is 7:30pm, `at(24.5)` half past midnight. */
const at = (hours: number) => dayjs(`${day}T00:00+02:00`).add(hours, 'hour');

/**
 * Ionic shows sheets above the page, which stays in the document. Limiting the search to the sheet
 * avoids a match with a button of the same name below it.
 */
const modal = (selector: string) => app.page.locator(`ion-modal ${selector}`);
const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const row = (text: string) => app.page.locator('booking-row').filter({ hasText: text });
const segment = (name: string) => app.page.locator('ion-segment-button', { hasText: name });
const alert = (header: string) => app.page.locator('ion-alert', { hasText: header });

/**
 * Opens the venue page with the form requested by the link. The wanted values come last, so a
 * `date` among them replaces the default day; `user` and `device` travel in the same query.
 */
async function book(venue: string, wanted: Record<string, string>): Promise<void> {
  const query = new URLSearchParams({ type: 'booking', date: day, ...wanted });
  await app.page.goto(`/place/venue-${venue}?${query}`);
}

/**
 * Compares the instants in milliseconds, so the time zone of `moment` plays no part. It finds the
 * bookings of all users and venues at that start, so a test that counts them needs a free start
 * time or a further filter.
 */
async function bookingsAt(moment: dayjs.Dayjs) {
  return (await storedRecords(app.backend, 'Bookings')).filter(({ dateTimestamp }) => dateTimestamp === +moment);
}

/**
 * Writes straight to the backend, so the app hears nothing of it until it asks again or gets a
 * push. Spreading a stored booking keeps its id and changes just the given fields.
 */
async function writeAsOthers(booking: object): Promise<void> {
  await fetch(`${app.backend.address}/test/records/Bookings`, { method: 'POST', body: JSON.stringify(booking) });
}

test('requests a table after midnight once a guest has signed in, and shows when it is confirmed', async () => {
  const { page } = app;
  // Half past midnight belongs to the next calendar day, so the link needs that date instead of
  // the default one.
  await book('bar-nocturne', { guests: '4', date: at(24.5).format('YYYY-MM-DD'), time: '00:30' });
  await page.getByRole('textbox').fill('By the window');
  await modal('request-form').getByRole('button', { name: 'Book', exact: true }).tap();
  await button('Request Booking').tap();
  await app.signIn('ann');
  // The sheet covers the form until it is gone, so the second tap has to wait for this.
  await modal('app-signup').waitFor({ state: 'detached' });
  await button('Request Booking').tap();
  await page.getByText('Please note this booking is not yet confirmed.').waitFor();

  const [booking, ...others] = await bookingsAt(at(24.5));
  deepEqual([booking.people, booking.notes, booking.status], [4, 'By the window', 'PENDING']);
  // The button was tapped twice, before and after the sign-in, but only the second tap may create
  // a booking.
  equal(others.length, 0);

  await button('Go To Bookings').tap();
  await row('12:30 AM').getByText('Pending').waitFor();
  await writeAsOthers({ ...booking, status: 'ACTIVE' });
  // Imitates the user's return to the app, which makes it load the bookings again. The confirmed
  // booking then leaves the pending tab without a tap.
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await row('12:30 AM').waitFor({ state: 'detached' });
  await segment('Confirmed').tap();
  await row('12:30 AM').getByText('Confirmed').waitFor();
});

test('restores the booking form after sign-up, and goes back from the bookings to the profile', async () => {
  const { page } = app;
  await book('bar-nocturne', { device: 'android' });
  await button('00:45').tap();
  await page.getByRole('textbox').fill('By the window');
  await button('Book').tap();
  await button('Request Booking').tap();
  // The sign-in sheet has to cover the booking form until the user's record is loaded. Otherwise, the user could send
  // the form too early, and the form would stay open above the onboarding.
  await page.evaluate(`store.key$('first-steps').subscribe((isNew) => {
    if (isNew !== null) globalThis.isCovered = !!document.querySelector('ion-modal app-signup');
  })`);
  // The delay of two seconds widens the gap between the sign-in and the arrival of the user's
  // record, so that a sheet that closes too early is noticed.
  await app.troubleNext('getUser', { answer: 'late', milliseconds: 2000 });
  await app.signIn('dora');
  await button('Next').tap();
  // The value was recorded when the app first knew whether the user is new, not at the time of
  // this check.
  equal(await page.evaluate('isCovered'), true);
  await page.getByRole('checkbox', { name: 'I agree' }).tap();
  await button('Finish').tap();

  await page.locator('request-form').getByRole('button', { name: 'Book', exact: true }).tap();
  await button('Request Booking').tap();
  await button('Go To Bookings').dblclick();
  await row('12:45 AM').getByText('Pending').waitFor();
  // The form was opened for the default day, yet 00:45 is stored on the following date: a time
  // after midnight counts as part of the evening before. The notes were typed before the sign-up
  // and must have survived it.
  const [{ notes }] = await bookingsAt(at(24.75));
  equal(notes, 'By the window');
  // This event stands for the back button of an Android phone. It must lead to the profile, not
  // back to the form.
  await page.evaluate(`document.dispatchEvent(new Event('backbutton'))`);
  await page.waitForURL('**/tabs/tabs/account');
});

test("shows all times to mouse users, who can't scroll sideways", async () => {
  // `book` works on `app.page`, so this test relies on the new page having taken that place.
  const page = await app.newPhone({ hasTouch: false, isMobile: false });
  await book('bar-nocturne', {});
  const times = page.locator('time-row');
  await times.waitFor();
  // The content is exactly as wide as the visible row, so no time is hidden beyond its edge.
  equal(await times.evaluate((row) => row.scrollWidth - row.clientWidth), 0);
});

test('asks a user without a name for it once, and sends it with the booking', async () => {
  const { page } = app;
  // Each request goes through the whole form again, so the second one shows whether the name was
  // really kept.
  const request = async (time: string) => {
    await book('bar-nocturne', { user: 'noa' });
    await button(time).tap();
    await button('Book').tap();
    await button('Request Booking').tap();
  };
  await request('20:15');
  await page.locator('name-modal input:focus').first().waitFor();
  equal(await button('Save').isDisabled(), true);
  await page.keyboard.type('Noa');
  // In the first field, Enter moves on to the family name; in the second one, it saves.
  await page.keyboard.press('Enter');
  await page.locator('name-modal input[autocomplete=family-name]:focus').waitFor();
  await page.keyboard.type('Levi');
  // The first attempt to save fails. The dialog has to stay open with the typed name, so that Save
  // can repeat it.
  await app.troubleNext('updateUser', { answer: 'error' });
  await page.keyboard.press('Enter');
  await page.getByText("We couldn't save your changes").waitFor();
  await button('Save').dblclick();
  await button('Go To Bookings').waitFor();
  // Comparing the whole list also proves that the double click on Save sent a single booking.
  deepEqual(
    (await bookingsAt(at(20.25))).map(({ userName }) => userName),
    ['Noa Levi'],
  );
  await request('20:30');
  // The question about a second booking on the same evening is the only one left; the name dialog
  // would block this tap.
  await button('Book another').tap();
  await button('Go To Bookings').waitFor();
});

test('offers a new search if the table was just taken, and books once even if the response is lost', async () => {
  const { page } = app;
  const tables = modal('booking-system-modal');
  await book('the-blue-room', { user: 'ann', guests: '3', time: '20:00' });
  await button('Search').tap();
  await button('8:00 pm').tap();
  // The other guest takes both tables after the search, so the page still offers 8:00 pm. The
  // bookings last 90 minutes, from 20:00 to 21:30, which leaves 9:30 pm free for the next search.
  for (const tableId of ['table-the-blue-room-2', 'table-the-blue-room-3']) {
    const start = at(20);
    const times = { dateTime: start.format(), dateTimestamp: +start, durationInMinutes: 90, createdAt: Date.now() };
    await writeAsOthers({ id: tableId, tableId, userId: 'ben', status: 'ACTIVE', confirmed: true, ...times });
  }
  await tables.getByRole('button', { name: 'Book' }).tap();
  await page.getByText('This table was just booked!').waitFor();

  await button('Search').tap();
  await button('9:30 pm').tap();
  equal(await button('8:00 pm').count(), 0);
  // The backend stores the booking but the app doesn't learn of it. Together with the double
  // click, this gives the app two reasons to send it again, and the list below must still hold one
  // booking.
  await app.troubleNext('createBookings', { answer: 'lost' });
  await tables.getByRole('button', { name: 'Book' }).dblclick();
  await page.getByText('Your booking at Blue Room is now confirmed!').waitFor();
  const bookings = await bookingsAt(at(21.5));
  deepEqual(
    bookings.map(({ people, status, confirmed }) => [people, status, confirmed]),
    [[3, 'ACTIVE', true]],
  );
  await button('Go To Bookings').tap();
  await row('9:30 PM').getByText('Confirmed').waitFor();
});

test("books in the venue's time zone: users in New York and Cape Town compete for the same table", async () => {
  const far = await app.newPhone({ timezoneId: 'America/New_York' });
  const near = await app.secondPhone({ timezoneId: 'Africa/Johannesburg' });
  // `button` is bound to one page, whereas this test switches between several.
  const named = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
  const phones: [Page, string][] = [
    [far, 'ann'],
    [near, 'mila'],
  ];
  for (const [page, user] of phones) {
    // Only one table is large enough for 8 people, so only one of the two users can book.
    await page.goto(`/place/venue-the-blue-room?user=${user}&type=booking&guests=8&date=${day}&time=19:30`);
    await named(page, 'Search').tap();
    await named(page, '7:30 pm').tap();
  }
  // The venue page has a button with the same name. The one in the sheet comes later in the
  // document, hence `last`.
  await named(far, 'Book').last().tap();
  await named(far, 'Book another').tap();
  await far.getByText('Your booking at Blue Room is now confirmed!').waitFor();
  // The second phone searched before the table was taken, so its form is outdated and the backend
  // has to refuse the booking.
  await named(near, 'Book').last().tap();
  await near.getByText('This table was just booked!').waitFor();
  // Other venues may have bookings at the same instant, so the title narrows the list.
  const bookings = (await bookingsAt(at(19.5))).filter(({ entityTitle }) => entityTitle === 'The Blue Room');
  // The stored time carries the venue's offset and reads 7:30 pm, although the phone that booked
  // it runs on New York time.
  deepEqual(
    bookings.map(({ userName, dateTime, timeString }) => [userName, dateTime, timeString]),
    [['Ann Maree', `${day}T19:30:00+02:00`, '7:30 pm']],
  );

  await named(far, 'Go To Bookings').tap();
  // Opens the same account in the venue's time zone. Both phones must show 7:30 PM, not their own
  // local time.
  const home = await app.secondPhone({ timezoneId: 'Africa/Johannesburg' });
  await home.goto('/tabs/tabs/account/bookings?user=ann');
  for (const page of [far, home]) {
    const booked = page.locator('booking-row', { hasText: '8 People - 7:30 PM' });
    await booked.getByText('The Blue Room').tap();
    await page.locator('venue-summary').getByText('7:30pm to ').waitFor();
  }
});

/**
 * Calls `tap`, which sends a booking, and waits until the backend has stored it. The app never gets the response. If
 * the promise `before` is given, the request is held back until it has resolved.
 */
async function writeUnheard(page: Page, tap: () => Promise<void>, before?: Promise<unknown>): Promise<void> {
  // Resolved by the route handler, which lets the function wait for the backend rather than for
  // the page.
  const written = Promise.withResolvers<void>();
  let isHeld = false;
  await page.route('**/graphql', async (route) => {
    // Only the first request that creates bookings is caught. Later ones and all other operations
    // go on to the next handler.
    if (isHeld || !route.request().postData()?.includes('createBookings(')) return route.fallback();
    // Has to be set before the first `await`; otherwise, a repeated request could be caught as
    // well while this one is held back.
    isHeld = true;
    await before;
    // Passes the request to the backend but never fulfils the route, so the page keeps waiting for
    // its response.
    await route.fetch();
    written.resolve();
  });
  // The route has to be in place before the tap, or the request could slip past it.
  await tap();
  await written.promise;
}

test('creates no duplicate if the app was closed before the response, and asks before a second booking', async () => {
  const { page } = app;
  const send = async () => {
    await modal('request-form').getByRole('button', { name: 'Book', exact: true }).tap();
    await button('Request Booking').tap();
  };
  await book('bar-nocturne', { user: 'mila', guests: '2', time: '20:45' });
  await writeUnheard(page, send);
  // Loading the page anew ends the running app, and this address names neither guests nor time.
  // The form has to remember them, and the app has to recognise the booking it sends again.
  await page.goto('/place/venue-bar-nocturne');
  await page.locator('entity').getByRole('button', { name: 'Book', exact: true }).tap();
  await send();
  await button('Go To Bookings').waitFor();
  // The same booking was sent twice, at 20:45, and is stored once.
  equal((await bookingsAt(at(20.75))).length, 1);

  // Another time makes it a new booking, so the app has to ask instead of treating it as a
  // repetition.
  await book('bar-nocturne', { guests: '2', time: '21:15' });
  await send();
  const question = alert('You have already booked a table');
  await question.getByText(`${at(0).format('dddd D MMMM')}, 8:45 pm`).waitFor();
  await question.getByRole('button', { name: 'Cancel' }).tap();
  await question.waitFor({ state: 'detached' });
  // Cancelling the question sends nothing, and the form stays open for the second attempt below.
  equal((await bookingsAt(at(21.25))).length, 0);
  await button('Request Booking').tap();
  await question.getByRole('button', { name: 'Book another' }).tap();
  await button('Go To Bookings').waitFor();
  equal((await bookingsAt(at(21.25))).length, 1);
});

test('removes a booking with an alert if a friend got the table first, even after the app was closed', async () => {
  // 46.5 hours after the start of the day is 22:30 on the following day, an evening without
  // bookings from the other tests.
  const start = at(46.5);
  const [ann, mila] = [app.page, await app.secondPhone()];
  const bookOn = (page: Page) => page.getByRole('button', { name: 'Book', exact: true }).last();
  for (const [page, user] of [
    [ann, 'ann'],
    [mila, 'mila'],
  ] as const) {
    await page.goto(
      `/place/venue-the-blue-room?user=${user}&type=booking&guests=8&date=${start.format('YYYY-MM-DD')}&time=22:30`,
    );
    await page.getByRole('button', { name: 'Search', exact: true }).tap();
    await page.getByRole('button', { name: '10:30 pm', exact: true }).tap();
  }
  // Starts to wait now and is awaited later. The promise serves as the signal that releases the
  // held request of the first phone.
  const milaHasIt = mila.getByText('Your booking at Blue Room is now confirmed!').waitFor();
  const bookBoth = async () => {
    // The listener is set before the tap, so the request can't be missed. The second phone books
    // only after the first request has left the page.
    const isSent = ann.waitForRequest((request) => !!request.postData()?.includes('createBookings('));
    await bookOn(ann).tap();
    await isSent;
    await bookOn(mila).tap();
  };
  await writeUnheard(ann, bookBoth, milaHasIt);
  // Both bookings are stored for the moment, with the one from the first phone written last. The
  // conflict is settled when that user's app looks at the bookings again.
  equal((await bookingsAt(start)).length, 2);

  await ann.goto('/tabs/tabs/account/bookings');
  await alert('Your table is taken')
    .getByText(`${start.format('dddd D MMMM')}, 10:30 pm`)
    .waitFor();
  // The booking that reached the backend first stays, even though the other user tapped first.
  deepEqual(
    (await bookingsAt(start)).map(({ userName }) => userName),
    ['Mila Adendorff'],
  );
});

test('leads to the bookings if the connection drops while booking, and shows the table once online', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/bookings?user=mila');
  // The list has to be loaded once while online, because the test expects it again after the
  // connection is lost.
  await row('The Paper Lantern').first().waitFor();
  await book('the-blue-room', { guests: '2', time: '18:15' });
  await button('Search').tap();
  await button('6:15 pm').tap();
  let isLost = false;
  await page.route('**/graphql', async (route) => {
    // Until the booking is sent, all requests pass. The booking itself reaches the backend but its
    // response is dropped, and from then on every request fails at once.
    if (!isLost && !route.request().postData()?.includes('createBookings(')) return route.fallback();
    if (!isLost) await route.fetch();
    isLost = true;
    return route.abort();
  });
  await modal('booking-system-modal').getByRole('button', { name: 'Book' }).tap();
  const message = page.locator('ion-toast', { hasText: 'Please check your bookings' });
  await message.getByRole('button', { name: 'Go' }).tap();
  // No request succeeds at this point, so this row can only come from what the app has kept.
  await row('The Paper Lantern').first().waitFor();
  // Brings the connection back. The new booking has to show up without a reload or a tap.
  await page.unrouteAll();
  await row('6:15 PM').getByText('Confirmed').waitFor();
});

test('keeps the filled-in booking form when a push leads elsewhere, until the request is sent', async () => {
  const { page, backend } = app;
  // The link is opened twice: at the start of the app, and later in the running app.
  const venue = 'https://zelk-trovane.example/share/place?id=venue-bar-nocturne';
  const toBook = page.locator('entity').getByRole('button', { name: 'Book', exact: true });
  await page.goto(`/?user=ann&device=android&open=${venue}`);
  await toBook.tap();
  await button('20:15').tap();
  await page.getByRole('textbox').fill('It is her 80th birthday');
  // A push can be delivered only once the user's record holds the token of this phone.
  await page.waitForFunction(`store.getObject('currentUser').pushTokens?.[0]?.token === sessionStorage['push-token']`);
  const userId = await page.evaluate(`store.getObject('currentUser').id`);
  // The route is a list of path segments, here for the list of bookings, and tapping Go leaves the
  // half-filled form.
  const push = { userId, title: 'Salt & Ember', body: 'See you!', route: ['tabs', 'tabs', 'account', 'bookings'] };
  await fetch(`${backend.address}/push/send`, { method: 'POST', body: JSON.stringify(push) });
  await page.locator('ion-toast', { hasText: 'See you!' }).getByRole('button', { name: 'Go' }).tap();
  await page.waitForURL('**/account/bookings');

  // Opens the venue without reloading the page. The time and the notes must still be there, so the
  // form can go straight to its summary.
  await page.evaluate(`openLink('${venue}')`);
  await toBook.tap();
  await modal('request-form').getByRole('button', { name: 'Book', exact: true }).tap();
  await modal('request-summary').getByText('It is her 80th birthday').waitFor();
  await button('Request Booking').tap();
  await page.getByText('Please note this booking is not yet confirmed.').waitFor();
  equal(
    (await storedRecords(backend, 'Bookings')).filter(({ notes }) => notes === 'It is her 80th birthday').length,
    1,
  );
  await modal('modal-header ion-button').tap();
  await toBook.tap();
  // Once the request is sent, the kept notes are discarded, so the next booking starts empty.
  equal(await modal('request-form').getByRole('textbox').inputValue(), '');
});

test("fills in a provider's booking page with the party size, date and time of a link", async () => {
  await book('otter-thistle', { guests: '4', time: '19:30' });
  await alert('Book at Otter & Thistle?').getByRole('button', { name: 'Yes' }).tap();
  await modal('provider-page').getByText('OpenTable Booking').waitFor();
  const provider = app.page.frameLocator('provider-page iframe');
  await provider.getByText('Book your table').waitFor();
  // The values appear as party size, date and time, in the form in which the link gave them.
  deepEqual(await provider.locator('dd').allInnerTexts(), ['4', day, '19:30']);
});

test('cancels a booking despite a lost response, cancels an event table, and removes a declined booking', async () => {
  const { page } = app;
  await page.goto('/tabs/tabs/account/bookings?user=ann');
  await row('Skyline Nine').tap();
  await button('View Zelk Page').tap();
  // Goes from the venue page back to the list, so that the booking can be opened a second time.
  await page.locator('entity ion-content ion-back-button').tap();
  await row('Skyline Nine').tap();
  // The backend deletes the booking but the app gets no answer. The row has to disappear
  // nevertheless.
  await app.troubleNext('deleteBookings', { answer: 'lost' });
  await button('Cancel Your Booking').tap();
  await alert('Cancel your booking?').getByRole('button', { name: 'Yes' }).tap();
  await row('Skyline Nine').waitFor({ state: 'detached' });

  // With No, the sheet closes and the row stays, which leaves the booking for the second pass with
  // Yes.
  for (const answer of ['No', 'Yes']) {
    await row('Disco for Beginners').tap();
    await button('Cancel Your Booking').tap();
    await alert('Cancel your booking?').getByRole('button', { name: answer }).tap();
    await modal('booking-summary').waitFor({ state: 'detached' });
    await row('Disco for Beginners').waitFor({ state: answer === 'No' ? 'visible' : 'detached' });
  }

  // Declined bookings are listed among the pending ones, and they can be removed without a
  // question.
  await segment('Pending').tap();
  await row('Declined').tap();
  await page.getByText('Our largest table seats six.').waitFor();
  await button('Remove This Booking').tap();
  await row('Declined').waitFor({ state: 'detached' });
  const left = (await storedRecords(app.backend, 'Bookings')).map(
    ({ entityTitle, userName }) => entityTitle + userName,
  );
  // The pattern looks at the beginning of the text, which is the title; the user's name after it
  // doesn't matter.
  equal(left.filter((text) => /^(Skyline Nine|Otter)/.test(text)).length, 0);
});

test("shows the venue's answer on the result page, and opens the tab that contains the booking", async () => {
  const { page, backend } = app;
  // On this evening, the users of the other tests have no bookings yet.
  const start = at(48 + 18.75);
  const when = { date: start.format('YYYY-MM-DD'), time: '18:45' };
  // Selects no tab itself: the row is visible only if the app has opened the right one.
  const goToBookings = async (state: string) => {
    await button('Go To Bookings').tap();
    await row('6:45 PM').getByText(state).waitFor();
  };
  await page.goto('/tabs?device=android&user=ann');
  // The string is a block whose last expression gives the result. The optional chaining covers the
  // time before the app has set up its store.
  await page.waitForFunction(`{
    const { pushTokens } = globalThis.store?.getObject('currentUser') ?? {};
    pushTokens?.some(({ token }) => token === sessionStorage['push-token'])
  }`);
  await book('bar-nocturne', { device: 'android', ...when });
  await modal('request-form').getByRole('button', { name: 'Book', exact: true }).tap();
  await button('Request Booking').tap();
  await page.getByText('Please note this booking is not yet confirmed.').waitFor();
  const [request] = await bookingsAt(start);
  // Nothing tells the page of this change until the push below, which makes the open result page
  // look again.
  await writeAsOthers({ ...request, status: 'ACTIVE' });
  const push = { userId: request.userId, title: 'Bar Nocturne', body: 'See you!', extra: { type: 'booking' } };
  await fetch(`${backend.address}/push/send`, { method: 'POST', body: JSON.stringify(push) });
  await page.getByText('Your booking at Bar Nocturne is now confirmed!').waitFor();
  await goToBookings('Confirmed');

  // In a browser, the app gets no pushes: it learns of the answer when the user comes back to it.
  await book('the-blue-room', { user: 'mila', ...when });
  await button('Search').tap();
  await button('6:45 pm').tap();
  await modal('booking-system-modal').getByRole('button', { name: 'Book' }).tap();
  await modal('ion-title').getByText('Booking Confirmed').waitFor();
  // Both venues have a booking at this start, so the id of the first one serves to exclude it.
  const booking = (await bookingsAt(start)).find(({ id }) => id !== request.id)!;
  await writeAsOthers({ ...booking, status: 'INACTIVE', venueNotes: 'The cellar is under water.' });
  await page.evaluate(`document.dispatchEvent(new Event('visibilitychange'))`);
  await modal('booking-made').getByText('The Blue Room: The cellar is under water.').waitFor();
  await goToBookings('Declined');
});
