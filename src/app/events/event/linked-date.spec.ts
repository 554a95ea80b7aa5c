/*
 * Checks which occurrence `linkedDate` finds for the start given in a link, and when it finds
 * none. The event takes place in Cape Town while the device is set to New York, so a mix-up of the
 * two clocks would make the cases fail.
 */
import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { linkedDate } from './linked-date';

// 20 May 2026 is a Wednesday.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-20T12:00+02:00') }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

/**
 * The event's time zone follows from this location. Cape Town is at UTC+2, hence the `+02:00`
 * throughout.
 */
const inCapeTown = { entity: { location: { lat: -33.92, lon: 18.42 } } };
const weekly: AnyEvent = { ...inCapeTown, type: EventType.REPEAT, daysOfWeek: [5, 0], startTime: '20:00' };
const onDates = (...dates: string[]): AnyEvent => ({
  ...weekly,
  config: { canBuyTickets: true },
  occurences: { items: dates.map((date) => ({ id: date, startDate: `${date}+02:00` })), nextToken: null },
});
const friday = '2026-05-29T20:00';
/**
 * Returns text, not a number, because the start arrives as a query parameter.
 */
const millisecondsOf = (time: string) => `${Date.parse(`${time}+02:00`)}`;

// An occurrence is found by its day, not its exact time: a link to 20:00 on 29 May leads to 21:00
// on that day, but not to 24 or 30 May.
it.each<[what: string, event: AnyEvent, start: string | undefined, found?: string]>([
  ['accepts a date of a weekly event', weekly, millisecondsOf(friday), friday],
  ['accepts a date with tickets', onDates('2026-05-22T20:00', friday), millisecondsOf(friday), friday],
  [
    'follows a date that now begins an hour later',
    onDates('2026-05-29T21:00'),
    millisecondsOf(friday),
    '2026-05-29T21:00',
  ],
  [
    'ignores a date that was moved to another day',
    onDates('2026-05-24T20:00', '2026-05-30T20:00'),
    millisecondsOf(friday),
  ],
  [
    'ignores a weekday on which the event no longer takes place',
    { ...weekly, daysOfWeek: [0] },
    millisecondsOf(friday),
  ],
  ['ignores a date that is over', weekly, millisecondsOf('2026-05-15T20:00')],
  ['ignores a link without a date', weekly, undefined],
  ['ignores an invalid date', weekly, 'friday'],
  [
    "ignores the date if the event doesn't repeat",
    { ...weekly, type: EventType.DEFAULT, startDate: friday },
    millisecondsOf(friday),
  ],
])('%s', (_, event, start, found) => {
  // In May, New York is six hours behind Cape Town, so 20:00 at the event is 14:00 on the device.
  vi.stubEnv('TZ', 'America/New_York');
  // In rows without `found`, both sides are undefined: `?.start` gives that for a null result.
  expect(linkedDate(event, start)?.start).toEqual(found && new Date(`${found}+02:00`));
});
