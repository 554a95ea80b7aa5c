/*
 * Tests which bookings and table requests stay in the user's lists as time passes. The first cases
 * check the exact start time from which bookings are listed, and that the request to the backend
 * reaches back that far. The others look at table requests at 2 a.m., in the middle of a night
 * out.
 */
import 'app/core/utils/helpers/zone-table';
import { ownBookings } from './own-bookings';
import { ownTables } from './own-tables';

// Without this reset, later cases would keep the stubbed clock and time zone.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

// Times in Cape Town, the venue's time zone, on a device in Sydney. Bookings without a duration last 90 minutes.
it.each([
  { now: '2026-05-15T20:40', status: 'ACTIVE', since: '2026-05-15T04:30' },
  { now: '2026-05-15T06:00', status: 'ACTIVE', since: '2026-05-15T04:30' },
  { now: '2026-05-15T05:59', status: 'ACTIVE', since: '2026-05-14T04:30' },
  { now: '2026-05-15T20:40', status: 'INACTIVE', since: '2026-05-15T04:30' },
  { now: '2026-05-15T20:40', status: 'PENDING', since: '2026-05-14T04:30' },
  { now: '2026-05-15T00:10', status: 'PENDING', since: '2026-05-13T04:30' },
] as const)('at $now, lists $status bookings that begin at $since or later', ({ now, status, since }) => {
  vi.stubEnv('TZ', 'Australia/Sydney');
  vi.setSystemTime(`${now}+02:00`);
  const entity = { location: { lat: -33.92, lon: 18.42 } };
  // A booking that begins at 4:30 ends at 6:00, just when a new day starts for the list. At 5:59
  // on May 15, the list still counts May 14, so the limit is 4:30 on May 14. For pending bookings
  // it lies one day earlier.
  const first = Date.parse(`${since}+02:00`);
  const { dateTimestamp } = ownBookings.variables('17', { limit: 15, nextToken: null }) as {
    dateTimestamp: { ge: number };
  };
  expect(dateTimestamp.ge).toBeLessThanOrEqual(first);
  // One millisecond earlier, the booking ends before 6:00 and belongs to the previous day, so just
  // the second of the two is listed.
  const booked = [first - 1, first].map((dateTimestamp) => ({ entity, status, dateTimestamp }));
  expect(ownBookings.listed!(booked, [])).toEqual([booked[1]]);
});

it.each([
  { what: 'is on', dateTime: '2026-05-14T22:00', endDate: '2026-05-15T04:00', stays: true },
  { what: 'has ended', dateTime: '2026-05-14T22:00', endDate: '2026-05-15T01:00', stays: false },
  { what: 'began last evening, end unknown', dateTime: '2026-05-14T22:00', endDate: null, stays: true },
  { what: 'began after midnight, end unknown', dateTime: '2026-05-15T00:30', endDate: null, stays: true },
  { what: 'began after midnight the night before', dateTime: '2026-05-14T00:30', endDate: null, stays: false },
  { what: 'was last month', dateTime: '2026-04-15T22:00', endDate: null, stays: false },
])('a table request for an event that $what is listed: $stays', ({ dateTime, endDate, stays }) => {
  vi.setSystemTime('2026-05-15T02:00');
  const event = { dateTime: new Date(dateTime).getTime(), endDate };
  expect(ownTables.listed!([{ table: { event } }], []).length).toBe(stays ? 1 : 0);
});
