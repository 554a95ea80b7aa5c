/*
 * Checks the calendar's cells: how many weeks surround a month, how a day looks, and which dates
 * drop out once they are over. The ticket types and `on` build the input for `daysIn`, which
 * records the dates for a venue in the UTC+2 zone and flattens the weeks into one list of days.
 * The clock is faked because the result depends on the current time.
 */
import type { Occurence } from 'app/api/models/event';
import type { TicketType } from 'app/events/ticket-availability';
import { recordedDates } from 'app/shared/event-dates/when-is';
import { createCalendar } from './calendar-weeks';

const left: TicketType = { isSoldOut: false, quantity: 20, amountSoldCounter: 3 };
const unlimited: TicketType = { isSoldOut: false, quantity: 0, amountSoldCounter: 7 };
const soldOut: TicketType = { isSoldOut: true, quantity: 20, amountSoldCounter: 20 };
/**
 * Still has 20 - 3 = 17 tickets left, so its status alone keeps it from counting as available.
 */
const withdrawn: TicketType = { ...left, status: 'INACTIVE' };

const on = (startDate: string, ...items: TicketType[]): Occurence => ({
  startDate,
  variations: { items, nextToken: null },
});
const location = { lat: -33.92, lon: 18.42 };
const daysIn = (month: string, items: Occurence[]) =>
  createCalendar(`${month}-17`, recordedDates({ location, occurences: { items, nextToken: null } })).flat();

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-10T12:00Z') }));
afterEach(() => vi.useRealTimers());

// The number of weeks is the weekday of the 1st plus the length of the month, divided by 7 and
// rounded up. May 2026 starts on a Friday, so (5 + 31) / 7 gives 6 weeks, or 42 days.
it.each([
  ['2026-02', 28, '2026-02-01', '2026-02-28'], // from a Sunday to a Saturday
  ['2026-03', 35, '2026-03-01', '2026-04-04'],
  ['2026-05', 42, '2026-04-26', '2026-06-06'],
  ['2027-01', 42, '2026-12-27', '2027-02-06'],
])('createCalendar returns the whole weeks around %s', (month, count, first, last) => {
  const days = daysIn(month, []);
  expect([days.length, days[0].day, days.at(-1)!.day]).toEqual([count, first, last]);
});

it.each<[string, Occurence[], string]>([
  ['no dates is disabled', [on('2026-05-13T18:00Z', left)], 'off'],
  ['tickets left is open', [on('2026-05-14T18:00Z', soldOut, left)], 'open'],
  ['tickets without a limit is open', [on('2026-05-14T18:00Z', unlimited)], 'open'],
  ['all types sold out is sold out', [on('2026-05-14T18:00Z', soldOut, soldOut)], 'sold out'],
  ['one type sold out and one withdrawn is sold out', [on('2026-05-14T18:00Z', soldOut, withdrawn)], 'sold out'],
  ['a date but no tickets is sold out', [on('2026-05-14T18:00Z')], 'sold out'],
  ['one of two times sold out is open', [on('2026-05-14T16:00Z', soldOut), on('2026-05-14T19:00Z', left)], 'open'],
  ["a date at 0:30 in the venue's time zone is open", [on('2026-05-13T22:30Z', left)], 'open'],
])('a day with %s', (_, occurences, look) => {
  // A day without dates has `isSoldOut` false, so the number of dates has to be looked at first.
  // Otherwise an empty day would pass for an open one.
  const { dates, isSoldOut } = daysIn('2026-05', occurences).find(({ day }) => day === '2026-05-14')!;
  expect(!dates.length ? 'off' : isSoldOut ? 'sold out' : 'open').toBe(look);
});

it('createCalendar leaves out dates that are over, and includes those in the weeks of the neighbouring months', () => {
  const lasting = (startDate: string, endDate: string) => ({ ...on(startDate, left), endDate });
  const occurences = [
    on('2026-04-30T18:00Z', left),
    lasting('2026-05-17T13:00Z', '2026-05-17T15:00Z'),
    lasting('2026-05-17T18:00Z', '2026-05-17T20:00Z'),
    on('2026-06-06T18:00Z', left),
  ];
  // The clock has to be set before `daysIn` runs, since past dates are dropped at the moment of
  // the call. A date is over from its end time on: the one that ends at 20:00Z is gone at exactly
  // 20:00Z.
  const toCome = (now: string) => {
    vi.setSystemTime(now);
    return daysIn('2026-05', occurences).flatMap(({ day, dates }) => (dates.length ? `${day} ${dates.length}` : []));
  };
  expect(toCome('2026-05-17T14:59Z')).toEqual(['2026-05-17 2', '2026-06-06 1']);
  expect(toCome('2026-05-17T16:30Z')).toEqual(['2026-05-17 1', '2026-06-06 1']);
  expect(toCome('2026-05-17T20:00Z')).toEqual(['2026-06-06 1']);
});
