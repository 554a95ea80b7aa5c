/*
 * Runs the booking forms in a real page against a local backend, all for one venue. The tests put
 * the stored venue, table and booking records into a state with changeRecord, act on the page, and
 * then wait for the text or form that must follow. Changes made while a form is open stand for a
 * venue that alters its settings meanwhile. Table statuses are put back after use, and the
 * deletion of the venue comes as the last step of the last test.
 */
import { equal } from 'node:assert/strict';
import { test } from 'node:test';
import dayjs from 'dayjs';
import { changeRecord, storedRecords } from '../local-backend/test-support.ts';
import { useApp } from './app.ts';

const app = useApp();

const venue = 'venue-the-blue-room';
const button = (name: string) => app.page.getByRole('button', { name, exact: true });
const tables = () => app.page.locator('ion-modal booking-system-modal');

const changeVenue = (changes: object) => changeRecord(app.backend, 'Entity', venue, changes);
/**
 * Picks the bookings by venue and party size, not by user, so it only suits tests in which eight
 * people stand for one guest.
 */
const bookedByAnn = async () =>
  (await storedRecords(app.backend, 'Bookings')).filter(({ entityId, people }) => entityId === venue && people === 8)
    .length;

test('says that no table for eight is free, wherever the booking form was opened', async () => {
  const { page } = app;
  // The fixed offset makes this 6pm at the venue, whatever the time zone of the machine.
  const opening = dayjs(`${dayjs().format('YYYY-MM-DD')}T18:00+02:00`);
  // The starts are 18:00, 19:30, 21:00, 22:30 and midnight, so the table is taken throughout the
  // evening.
  for (const hours of [0, 1.5, 3, 4.5, 6]) {
    const start = opening.add(hours, 'hours');
    const times = { dateTime: start.format(), dateTimestamp: +start };
    const booking = { tableId: 'table-the-blue-room-4', userId: 'ben', status: 'ACTIVE', ...times };
    await changeRecord(app.backend, 'Bookings', `large-${hours}`, booking);
  }

  for (const [address, book] of [
    [`place/${venue}`, 'Book'],
    ['zododu/list/list-friday-after-work', 'Book The Blue Room'],
    [`subscriptions/0a11ce00-0000-4000-8000-000000000001E${venue}`, 'Make a Booking'],
  ]) {
    await page.goto(`/${address}?user=ann`);
    // The double click must open one form, which the count at the end of the loop checks.
    await page.getByRole('button', { name: new RegExp(`^${book}`) }).dblclick();
    // Enter the party size only in the first form: the app remembers it for the next ones.
    if (book === 'Book') for (let people = 1; people < 8; people++) await button('One more').tap();
    // Seven taps lead from one person to eight in the first form. In the two later forms, this
    // text proves that the size was remembered.
    await tables().getByText('8 people').waitFor();
    await button('Search').tap();
    await tables().getByText('There are no available slots on this day').waitFor();
    equal(await tables().count(), 1);
  }
});

test("opens the form that suits the venue's tables without waiting for another response", async () => {
  const { page, backend } = app;
  const offered = (await storedRecords(backend, 'BookableTable')).filter(({ entityId }) => entityId === venue);
  const book = page.locator('entity').getByRole('button', { name: 'Book', exact: true });
  const withdraw = (id: string) => changeRecord(backend, 'BookableTable', id, { status: 'INACTIVE' });
  // All tables but one are withdrawn first. The first pass still finds one active table and
  // expects the table search; it then withdraws that table, so the second pass expects the request
  // form.
  const [last, ...others] = offered.map(({ id }) => id as string).reverse();
  for (const id of others) await withdraw(id);
  for (const form of ['booking-system-modal', 'request-form']) {
    await page.goto(`/place/${venue}?user=ann`);
    await book.waitFor();
    // The response stays back until the form is visible, so the form has to be chosen from what
    // the page already knows.
    const goOn = await app.holdBack('getEntity');
    await book.dblclick();
    await page.locator(`ion-modal ${form}`).getByText('people').first().waitFor();
    goOn();
    await withdraw(last);
  }
  for (const { id, status } of offered) await changeRecord(backend, 'BookableTable', id, { status });
});

test('keeps the chosen time of a table while a new user signs up', async () => {
  const { page } = app;
  const day = dayjs().add(3, 'day').format('YYYY-MM-DD');
  const book = () => tables().getByRole('button', { name: 'Book' });
  await page.goto(`/place/${venue}?type=booking&guests=3&date=${day}&time=20:30`);
  await button('Search').tap();
  // The link asks for 8:30 pm. Tapping another time shows that the choice, not the link, survives
  // the sign-up.
  await button('8:15 pm').tap();
  await book().tap();
  await app.signIn('dora');
  await button('Next').tap();
  await page.getByRole('checkbox', { name: 'I agree' }).tap();
  await button('Finish').tap();
  await book().tap();
  await page.getByText('Your booking at Blue Room is now confirmed!').waitFor();
  await tables().getByText('8:15pm to ').waitFor();
});

test('offers the new way to book instead of sending the form if the venue has changed it meanwhile', async () => {
  const { page } = app;
  const day = dayjs().add(3, 'day').format('YYYY-MM-DD');
  await page.goto(`/place/${venue}?user=ann&device=ios&type=booking&guests=8&date=${day}&time=20:00`);
  await button('Search').tap();
  await button('8:00 pm').tap();
  const { config } = (await storedRecords(app.backend, 'Entity')).find(({ id }) => id === venue)!;
  // Copies the stored settings, so that only the booking type differs.
  const taking = (type: string) => ({ config: { ...config, bookingConfig: { ...config.bookingConfig, type } } });
  await changeVenue(taking('ENQUIRY'));
  await tables().getByRole('button', { name: 'Book' }).tap();
  await button('Look again').tap();

  const request = page.locator('ion-modal request-form');
  await request.getByText('8 people').waitFor();
  await request.getByRole('button', { name: 'Book', exact: true }).tap();
  // The second change hits the request form that replaced the table search, so the same recovery
  // is tested from both forms.
  await changeVenue({ ...taking('PHONE'), phone: '+27 21 000' });
  await button('Request Booking').tap();
  await button('Look again').tap();
  // The spaces of the stored number must be gone from the address that the phone dials.
  await page.waitForFunction(`phoneCalls.some(({ args }) => args[0]?.url === 'tel:+2721000')`);

  await changeVenue({ status: 'DELETED' });
  await page.locator('entity').getByRole('button', { name: 'Book', exact: true }).tap();
  await page.getByText('The Blue Room no longer takes bookings.').waitFor();
  // None of the outdated forms may have left a booking behind.
  equal(await bookedByAnn(), 0);
});
