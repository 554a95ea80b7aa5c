import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { linkedDate } from './linked-date';

// A Wednesday.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-20T12:00+02:00') }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

const inCapeTown = { entity: { location: { lat: -33.92, lon: 18.42 } } };
const weekly: AnyEvent = { ...inCapeTown, type: EventType.REPEAT, daysOfWeek: [5, 0], startTime: '20:00' };
const onDates = (...dates: string[]): AnyEvent => ({
  ...weekly,
  config: { canBuyTickets: true },
  occurences: { items: dates.map((date) => ({ id: date, startDate: `${date}+02:00` })), nextToken: null },
});
const friday = '2026-05-29T20:00';
const millisecondsOf = (time: string) => `${Date.parse(`${time}+02:00`)}`;

it.each<[what: string, event: AnyEvent, start: string | undefined, found?: string]>([
  ['one of the weekly dates', weekly, millisecondsOf(friday), friday],
  ['one on which tickets are sold', onDates('2026-05-22T20:00', friday), millisecondsOf(friday), friday],
  ['one that begins an hour later now', onDates('2026-05-29T21:00'), millisecondsOf(friday), '2026-05-29T21:00'],
  ['one that was moved to another day', onDates('2026-05-24T20:00', '2026-05-30T20:00'), millisecondsOf(friday)],
  ['one of the days that there were once', { ...weekly, daysOfWeek: [0] }, millisecondsOf(friday)],
  ['one that is over', weekly, millisecondsOf('2026-05-15T20:00')],
  ['none', weekly, undefined],
  ['what is no date', weekly, 'friday'],
  [
    'the date that an event had before',
    { ...weekly, type: EventType.DEFAULT, startDate: friday },
    millisecondsOf(friday),
  ],
])('a link that names %s', (_, event, start, found) => {
  vi.stubEnv('TZ', 'America/New_York');
  expect(linkedDate(event, start)?.start).toEqual(found && new Date(`${found}+02:00`));
});
