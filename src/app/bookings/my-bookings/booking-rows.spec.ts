/*
 * Checks how bookings and table requests become one sorted list, and under which status a row is
 * found. The helpers build small records whose details each test overrides. `bookingRows` turns
 * them into rows with a title, a clock and a month, and `rowsWith` then filters these rows by
 * status. Cases that depend on the phone's time zone or on the current time set it before building
 * the rows.
 */
import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import type { Event } from 'app/api/models/event';
import { bookingRows, rowsWith } from './booking-rows';

const capeTown = { lat: -33.92, lon: 18.42 };
/**
 * Without an offset, the text is read in the phone's time zone.
 */
const on = (date: string) => new Date(`${date}T19:00`).getTime();
const booking = (id: string, date: string, details: Bookings = {}): Bookings => ({
  id,
  dateTimestamp: on(date),
  status: 'ACTIVE',
  ...details,
});
/**
 * A null event stands for one that was deleted: the request then has no start.
 */
const table = (id: string, event: Event | null): TableBookingRequest => ({
  id,
  type: 'TABLE',
  status: 'PENDING',
  table: { title: 'Table 4', capacity: 6, event },
});

it('lists bookings and tables by date without duplicates, each with its month', () => {
  const justMade = booking('twice', '2026-06-30', { status: 'PENDING' });
  const rows = bookingRows(
    [justMade, booking('later', '2026-07-02'), booking('twice', '2026-06-30')],
    [table('party', { title: 'Gin & Ink', dateTime: on('2026-07-01') }), table('gone', null)],
  );
  // "gone" has no start, counts as 0 and therefore comes first, with an empty month.
  expect(rows.map(({ entry, month }) => [entry.id, month])).toEqual([
    ['gone', ''],
    ['twice', 'June'],
    ['party', 'July'],
    ['later', 'July'],
  ]);
  // Both copies of "twice" share one map key, so the later one, which is active, has replaced the
  // pending one.
  expect(rows[1].entry.status).toBe('ACTIVE');
});

it('shows the name of what is booked, even if the venue or the event was deleted', () => {
  const rows = bookingRows(
    [
      booking('1', '2026-06-01', { entity: { title: 'The Blue Room' }, people: 4 }),
      booking('2', '2026-06-02', { entity: null, entityTitle: 'Pearl Diver', people: 2 }),
    ],
    [table('3', { title: 'Gin & Ink', dateTime: on('2026-06-03') }), table('4', null)],
  );
  // Without an event, the title falls back to the table's own name. The number for a table is its
  // capacity, not a party size.
  expect(rows.map(({ title, people }) => `${title} ${people}`)).toEqual([
    'Table for: Table 4 6',
    'The Blue Room 4',
    'Pearl Diver 2',
    'Table for: Gin & Ink 6',
  ]);
});

// 21:30 UTC is 23:30 on 31 May in Cape Town and 07:30 on 1 June in Sydney, so a wrong zone shows
// in the day as well as in the hour.
it.each<[where: string, event: Event, day: string]>([
  ["at an event in the event's time zone", { location: capeTown }, '31 May 11:30 PM'],
  ["at a venue's event in the venue's time zone", { entity: { location: capeTown } }, '31 May 11:30 PM'],
  ["at an online event in the phone's time zone", { location: capeTown, isOnlineEvent: true }, '1 June 7:30 AM'],
])('shows a table %s', (_, event, day) => {
  vi.stubEnv('TZ', 'Australia/Sydney');
  const dateTime = Date.parse('2026-05-31T21:30Z');
  const [{ clock }] = bookingRows([], [table('party', { title: 'Gin & Ink', dateTime, ...event })]);
  expect(clock?.format('D MMMM h:mm A')).toBe(day);
  vi.unstubAllEnvs();
});

/**
 * Active, but neither confirmed nor updated since it was created: this is what lists a booking
 * under both statuses. The other rows change one field each, and that is enough to take it off the
 * pending list.
 */
const aTable: Bookings = { tableId: 'window', confirmed: false, createdAt: 1, updatedAt: 1 };

it.each<[string, string, Bookings]>([
  ['ACTIVE PENDING', 'is not confirmed yet', aTable],
  ['ACTIVE', 'is confirmed', { ...aTable, confirmed: true }],
  ['ACTIVE', 'the venue has updated since', { ...aTable, updatedAt: 2 }],
  ['ACTIVE', 'was for last night', { ...aTable, dateTimestamp: on('2026-05-31') }],
  ['ACTIVE', 'the venue still has to choose', { ...aTable, tableId: 'na' }],
])('lists under %s a table that %s', (status, _, details) => {
  vi.setSystemTime('2026-06-01T12:00');
  const rows = bookingRows([booking('mine', '2026-06-05', details)], []);
  expect(['ACTIVE', 'PENDING'].filter((segment) => rowsWith(segment, rows).length).join(' ')).toBe(status);
  vi.useRealTimers();
});

// A declined booking is found under two statuses: `segmentOf` moves it to PENDING, while the match
// for INACTIVE comes from `shownStatus`.
it.each([
  ['ACTIVE', ['confirmed']],
  ['PENDING', ['waiting', 'declined']],
  ['INACTIVE', ['declined']],
])('lists under %s: %s', (status, ids) => {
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
