import { ownBookings } from './own-bookings';
import { ownTables } from './own-tables';

afterEach(() => vi.useRealTimers());

it.each([
  { now: '2026-05-15T20:40', first: '2026-05-15T00:00' },
  { now: '2026-05-15T06:00', first: '2026-05-15T00:00' },
  { now: '2026-05-15T05:59', first: '2026-05-14T00:00' },
])('at $now the bookings are those from $first on', ({ now, first }) => {
  vi.setSystemTime(now);
  const variables = ownBookings.variables('17', { limit: 15, nextToken: null });
  expect(variables).toMatchObject({ userId: '17', dateTimestamp: { ge: new Date(first).getTime() } });
});

it.each([
  { what: 'is on', dateTime: '2026-05-14T22:00', endDate: '2026-05-15T04:00', stays: true },
  { what: 'has ended', dateTime: '2026-05-14T22:00', endDate: '2026-05-15T01:00', stays: false },
  { what: 'began last evening, nobody knows for how long', dateTime: '2026-05-14T22:00', endDate: null, stays: true },
  { what: 'was last month', dateTime: '2026-04-15T22:00', endDate: null, stays: false },
])('a table at an event that $what stays: $stays', ({ dateTime, endDate, stays }) => {
  vi.setSystemTime('2026-05-15T02:00');
  const event = { dateTime: new Date(dateTime).getTime(), endDate };
  expect(ownTables.listed!([{ table: { event } }], []).length).toBe(stays ? 1 : 0);
});
