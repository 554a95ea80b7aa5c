import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import type { Event } from 'app/api/models/event';
import { bookingRows, rowsWith } from './booking-rows';

const capeTown = { lat: -33.92, lon: 18.42 };
const on = (date: string) => new Date(`${date}T19:00`).getTime();
const booking = (id: string, date: string, details: Bookings = {}): Bookings => ({
  id,
  dateTimestamp: on(date),
  status: 'ACTIVE',
  ...details,
});
const table = (id: string, event: Event | null): TableBookingRequest => ({
  id,
  type: 'TABLE',
  status: 'PENDING',
  table: { title: 'Table 4', capacity: 6, event },
});

it('lists bookings and tables by date, each once, under the month of its own date', () => {
  const justMade = booking('twice', '2026-06-30', { status: 'PENDING' });
  const rows = bookingRows(
    [justMade, booking('later', '2026-07-02'), booking('twice', '2026-06-30')],
    [table('party', { title: 'Gin & Ink', dateTime: on('2026-07-01') }), table('gone', null)],
  );
  expect(rows.map(({ entry, month }) => [entry.id, month])).toEqual([
    ['gone', ''],
    ['twice', 'June'],
    ['party', 'July'],
    ['later', 'July'],
  ]);
  expect(rows[1].entry.status).toBe('ACTIVE');
});

it('names what is booked, also when the venue or the event is gone', () => {
  const rows = bookingRows(
    [
      booking('1', '2026-06-01', { entity: { title: 'The Blue Room' }, people: 4 }),
      booking('2', '2026-06-02', { entity: null, entityTitle: 'Pearl Diver', people: 2 }),
    ],
    [table('3', { title: 'Gin & Ink', dateTime: on('2026-06-03') }), table('4', null)],
  );
  expect(rows.map(({ title, people }) => `${title} ${people}`)).toEqual([
    'Table for: Table 4 6',
    'The Blue Room 4',
    'Pearl Diver 2',
    'Table for: Gin & Ink 6',
  ]);
});

it.each<[where: string, event: Event, day: string]>([
  ['at an event', { location: capeTown }, '31 May 11:30 PM'],
  ['at an event of a venue', { entity: { location: capeTown } }, '31 May 11:30 PM'],
  ['at an online event', { location: capeTown, isOnlineEvent: true }, '1 June 7:30 AM'],
])('shows a table %s by the clock there, also on a phone in Sydney', (_, event, day) => {
  vi.stubEnv('TZ', 'Australia/Sydney');
  const dateTime = Date.parse('2026-05-31T21:30Z');
  const [{ clock }] = bookingRows([], [table('party', { title: 'Gin & Ink', dateTime, ...event })]);
  expect(clock?.format('D MMMM h:mm A')).toBe(day);
  vi.unstubAllEnvs();
});

const aTable: Bookings = { tableId: 'window', confirmed: false, createdAt: 1, updatedAt: 1 };

it.each<[string, string, Bookings]>([
  ['ACTIVE PENDING', 'nobody knows yet to be free', aTable],
  ['ACTIVE', 'is certain', { ...aTable, confirmed: true }],
  ['ACTIVE', 'the venue has written to since', { ...aTable, updatedAt: 2 }],
  ['ACTIVE', 'was for last night', { ...aTable, dateTimestamp: on('2026-05-31') }],
  ['ACTIVE', 'was only asked for', { ...aTable, tableId: 'na' }],
])('shows as %s a table that %s', (status, _, details) => {
  vi.setSystemTime('2026-06-01T12:00');
  const rows = bookingRows([booking('mine', '2026-06-05', details)], []);
  expect(['ACTIVE', 'PENDING'].filter((segment) => rowsWith(segment, rows).length).join(' ')).toBe(status);
  vi.useRealTimers();
});

it.each([
  ['ACTIVE', ['confirmed']],
  ['PENDING', ['waiting', 'declined']],
  ['INACTIVE', ['declined']],
])('shows for %s what is %s', (status, ids) => {
  const rows = bookingRows(
    [
      booking('waiting', '2026-06-01', { status: 'PENDING' }),
      booking('declined', '2026-06-02', { status: 'INACTIVE' }),
      booking('confirmed', '2026-06-03'),
    ],
    [],
  );
  expect(rowsWith(status, rows).map(({ entry }) => entry.id)).toEqual(ids);
});
