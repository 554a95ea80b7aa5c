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
const bookedByAnn = async () =>
  (await storedRecords(app.backend, 'Bookings')).filter(({ entityId, people }) => entityId === venue && people === 8)
    .length;

test('each way to a table leads to the times that are left, when the only large one is taken', async () => {
  const { page } = app;
  const opening = dayjs(`${dayjs().format('YYYY-MM-DD')}T18:00+02:00`);
  const times = { dateTime: opening.format(), dateTimestamp: +opening, durationInMinutes: 90 };
  const booking = { id: 'large', tableId: 'table-the-blue-room-4', userId: 'ben', status: 'ACTIVE', ...times };
  await fetch(`${app.backend.address}/test/records/Bookings`, { method: 'POST', body: JSON.stringify(booking) });

  for (const [address, book] of [
    [`place/${venue}`, 'Book'],
    ['zododu/list/list-friday-after-work', 'Book The Blue Room'],
    [`subscriptions/0a11ce00-0000-4000-8000-000000000001E${venue}`, 'Make a Booking'],
  ]) {
    await page.goto(`/${address}?user=ann`);
    await page.getByRole('button', { name: new RegExp(`^${book}`) }).dblclick();
    for (let people = 1; people < 8; people++) await button('One more').tap();
    await button('Search').tap();
    await tables().getByRole('button', { name: '7:30 pm' }).waitFor();
    equal(await tables().locator('slot-buttons').getByRole('button', { name: '6:00 pm' }).count(), 0);
    equal(await tables().count(), 1);
  }
});

test('a form that is open while its venue changes is not sent: it leads to the new way, until there is none', async () => {
  const { page } = app;
  const day = dayjs().add(3, 'day').format('YYYY-MM-DD');
  await page.goto(`/place/${venue}?user=ann&device=ios&type=booking&guests=8&date=${day}&time=20:00`);
  await button('Search').tap();
  await button('8:00 pm').tap();
  const { config } = (await storedRecords(app.backend, 'Entity')).find(({ id }) => id === venue)!;
  const taking = (type: string) => ({ config: { ...config, bookingConfig: { ...config.bookingConfig, type } } });
  await changeVenue(taking('ENQUIRY'));
  await tables().getByRole('button', { name: 'Book' }).tap();
  await button('Look again').tap();

  const request = page.locator('ion-modal request-form');
  await request.getByText('8 people').waitFor();
  await request.getByRole('button', { name: 'Book', exact: true }).tap();
  await changeVenue({ ...taking('PHONE'), phone: '+27 21 000' });
  await button('Request Booking').tap();
  await button('Look again').tap();
  await page.waitForFunction(`phoneCalls.some(({ args }) => args[0]?.url === 'tel:+2721000')`);

  await changeVenue({ status: 'DELETED' });
  await page.locator('entity').getByRole('button', { name: 'Book', exact: true }).tap();
  await page.getByText('The Blue Room no longer takes bookings.').waitFor();
  equal(await bookedByAnn(), 0);
});
