/*
 * Sets the clock to a local time and checks which date `eventDate` finds next, and when `isGone`
 * drops a date. The clock and the expected dates are both written without a time zone, so they are
 * read in the same one.
 */
import { EventType } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type EventDate, eventDate, isGone } from './event-date';

afterEach(() => vi.useRealTimers());

/**
 * The end is earlier than the start, so it falls on the following day. At exactly 02:00 the night
 * is over, and the next one is a Friday later.
 */
const night = ['22:00', '02:00'] as const;
const evening = ['18:00', '19:00'] as const;

it.each([
  // 11 March 2023 is a Saturday.
  ['2023-03-11T23:30', [8], evening, '2023-03-13T18:00 - 2023-03-13T19:00'],
  ['2023-03-07T10:00', [9], evening, '2023-03-10T18:00 - 2023-03-10T19:00'],
  ['2023-03-08T18:30', [3], evening, '2023-03-08T18:00 - 2023-03-08T19:00'],
  ['2023-03-08T19:30', [3], evening, '2023-03-15T18:00 - 2023-03-15T19:00'],
  ['2023-03-08T10:00', [2, 4], evening, '2023-03-09T18:00 - 2023-03-09T19:00'],
  ['2023-03-31T23:30', [7], evening, '2023-04-01T18:00 - 2023-04-01T19:00'],
  ['2023-03-08T10:00', [], evening, '2023-03-08T18:00 - 2023-03-08T19:00'],
  ['2023-03-11T23:30', [5, 6], night, '2023-03-11T22:00 - 2023-03-12T02:00'],
  ['2023-03-12T00:30', [5, 6], night, '2023-03-11T22:00 - 2023-03-12T02:00'],
  ['2023-03-12T02:00', [5, 6], night, '2023-03-17T22:00 - 2023-03-18T02:00'],
  ['2023-03-11T10:00', [-1, 8], evening, '2023-03-13T18:00 - 2023-03-13T19:00'],
  // The clocks change in the night before, in much of Europe.
  ['2023-03-25T20:00', [0], evening, '2023-03-26T18:00 - 2023-03-26T19:00'],
])('at %s, an event on %j from %j is next on %s', (now, daysOfWeek, [startTime, endTime], expected) => {
  // Without fake timers, this replaces only the date, and `useRealTimers` restores it after each
  // test.
  vi.setSystemTime(now);
  const date = eventDate({ type: EventType.REPEAT, daysOfWeek, startTime, endTime });
  const text = (moment?: Date | null) => dayjs(moment).format('YYYY-MM-DDTHH:mm');
  expect(`${text(date?.start)} - ${text(date?.end)}`).toBe(expected);
});

it('an event with various dates is on the first of them that lies ahead', () => {
  vi.setSystemTime('2023-03-08T10:00');
  // The dates are out of order on purpose: the 20th is listed first, but the 12th is the nearest
  // one ahead, and the 1st is over.
  const dates = ['2023-03-20', '2023-03-01', '2023-03-12'].map((day) => ({
    startDate: `${day}T18:00`,
    endDate: `${day}T22:00`,
  }));
  // The code -1 stands for no weekday, so the dates can come only from `occurences`. Without that
  // list, the result is null.
  const event = { type: EventType.REPEAT, daysOfWeek: [-1], startTime: '18:00', endTime: '22:00' };
  expect(eventDate({ ...event, occurences: { items: dates, nextToken: null } })?.start).toEqual(
    new Date('2023-03-12T18:00'),
  );
  expect(eventDate(event)).toBeNull();
});

// Without an end, the day changes at six in the morning: 5:30 on the 21st still belongs to the
// 20th, 6:30 doesn't.
it.each([
  ['2026-05-20T23:30', '2026-05-20T21:00', '2026-05-21T02:00', false],
  ['2026-05-21T02:00', '2026-05-20T21:00', '2026-05-21T02:00', true],
  ['2026-05-21T05:30', '2026-05-20T21:00', null, false],
  ['2026-05-21T06:30', '2026-05-20T21:00', null, true],
])('at %s, what began at %s and ends at %s is gone: %s', (time, start, end, gone) => {
  vi.setSystemTime(time);
  expect(isGone({ start: new Date(start), end: end && new Date(end) } as EventDate)).toBe(gone);
});
