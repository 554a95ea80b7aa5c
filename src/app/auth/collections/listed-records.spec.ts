/*
 * Passes small records to the functions that prepare the user's lists, and compares which ids or
 * months come out. The clock stands still at `now`, because the functions compare dates with the
 * current time, and the relative dates in the records are counted from the same moment.
 */
import { listedBookings, listedFollows, listedOffers, listedTables, listedTickets } from './listed-records';

const now = new Date('2026-05-15T20:40');
/**
 * Negative hours lie in the future: `hoursAgo(-24)` is 20:40 on May 16.
 */
const hoursAgo = (hours: number) => now.getTime() - hours * 60 * 60 * 1000;
const isoHoursAgo = (hours: number) => new Date(hoursAgo(hours)).toISOString();
const idsOf = (records: { id?: string }[]) => records.map(({ id }) => id);

beforeEach(() => vi.useFakeTimers({ now }));
afterEach(() => vi.useRealTimers());

it('lists the unused tickets for events of the last week and to come', () => {
  // The limit is 7 days, or 168 hours: 144 hours ago is within it, 192 hours ago isn't. A used
  // ticket is left out even if its event is still to come.
  const tickets = [
    { id: 'tomorrow', eventStartTimestamp: hoursAgo(-24) },
    { id: '6 days ago', eventStartTimestamp: hoursAgo(6 * 24) },
    { id: '8 days ago', eventStartTimestamp: hoursAgo(8 * 24) },
    { id: 'used', eventStartTimestamp: hoursAgo(-24), ticketActivasted: isoHoursAgo(1) },
  ];
  expect(idsOf(listedTickets(tickets))).toEqual(['tomorrow', '6 days ago']);
});

it('lists the claims that are good for something', () => {
  const claims = [
    { id: 'not redeemed', offer: {}, activated: null },
    { id: 'redeemed 23 hours ago', offer: {}, activated: isoHoursAgo(23) },
    { id: 'redeemed 25 hours ago', offer: {}, activated: isoHoursAgo(25) },
    { id: 'without its offer', offer: null, activated: null },
  ];
  expect(idsOf(listedOffers(claims))).toEqual(['not redeemed', 'redeemed 23 hours ago']);
});

it('lists the follows of venues and promoters that are still there', () => {
  const [open, gone] = [{ status: 'ACTIVE' }, { status: 'DELETED' }] as const;
  const follows = [
    { id: 'venue', entity: open, publisher: null },
    { id: 'deleted venue', entity: gone, publisher: null },
    { id: 'promoter', entity: null, publisher: open },
    { id: 'deleted promoter', entity: null, publisher: gone },
    { id: 'without details', entityId: '42' },
  ];
  expect(idsOf(listedFollows(follows))).toEqual(['venue', 'promoter', 'without details']);
});

it('names the month of each record, and the current one without a date', () => {
  // The last minute of July on the device's clock. A month taken in UTC would be August on devices
  // west of Greenwich.
  const july = new Date('2026-07-31T23:59').getTime();
  // A month that a ticket already has is kept: "August" stays, although the date is in July.
  const records = [
    ...listedBookings([{ dateTimestamp: july }]),
    ...listedTables([{ table: { event: { dateTime: july } } }, { table: { event: null } }, { table: null }]),
    ...listedTickets([{ eventStartTimestamp: july }, { eventStartTimestamp: july, month: 'August' }]),
  ];
  expect(records.map(({ month }) => month)).toEqual(['July', 'July', 'May', 'May', 'July', 'August']);
});
