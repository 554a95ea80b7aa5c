/*
 * Runs attendedDate and reminderTime against a clock fixed at Monday 6 March 2023, 10:00, so the
 * next Tuesday and the 48-hour limit have known answers.
 */
import { EventType } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import { attendedDate } from './attended-date';
import { reminderTime } from './reminder-time';

// A Monday.
beforeEach(() => vi.useFakeTimers({ now: new Date('2023-03-06T10:00') }));
afterEach(() => vi.useRealTimers());

/**
 * Passes null and undefined through, so a missing reminder can be compared with null.
 */
const text = (moment?: Date | null) => moment && dayjs(moment).format('YYYY-MM-DDTHH:mm');

it.each([
  ['no date', undefined, undefined, '2023-03-07T22:00', '2023-03-08T02:00'],
  ['an invalid date', new Date('soon'), undefined, '2023-03-07T22:00', '2023-03-08T02:00'],
  ['a later date', new Date('2023-03-14T22:00'), undefined, '2023-03-14T22:00', '2023-03-15T02:00'],
  ['a listed date', new Date('2023-03-21T20:00'), undefined, '2023-03-21T20:00', '2023-03-21T23:30'],
  ['a ticket', null, { startDate: '2023-03-28T21:00' }, '2023-03-28T21:00', '2023-03-29T02:00'],
])('a weekly event with %s', (_, date, occurrence, start, end) => {
  // Matches the 21 March row alone, whose end becomes 23:30. Elsewhere endTime gives 02:00 on the
  // following day.
  const occurences = { items: [{ startDate: '2023-03-21T20:00', endDate: '2023-03-21T23:30' }], nextToken: null };
  const event = { type: EventType.REPEAT, daysOfWeek: [2], startTime: '22:00', endTime: '02:00', occurences };
  const attended = attendedDate(event, date, occurrence);
  expect([text(attended?.start), text(attended?.end)]).toEqual([start, end]);
});

// 9 March 20:30 gives 8 March 11:30, 49.5 hours ahead; 8 March 20:30 gives 25.5 hours, hence null.
it.each([
  ['2023-03-09T20:30', '2023-03-08T11:30'],
  ['2023-03-09T09:15', '2023-03-08T11:15'],
  ['2023-03-08T20:30', null],
  ['2023-03-06T09:00', null],
])('an event at %s is reminded of at %s', (start, expected) => {
  expect(text(reminderTime(new Date(start)))).toBe(expected);
});
