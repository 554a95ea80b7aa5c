/*
 * Tests which times a venue's opening hours allow for a booking. `bookableHours` finds the first
 * and last time of a day, and `startsIn` turns them into quarter-hour steps. The cases cover
 * closing after midnight, closed days and nights when the clocks change.
 */
import type { DayHours } from 'app/api/models/opening-hours';
import { dayjs } from 'app/core/utils/helpers/dates';
import { bookableHours, startsIn } from './bookable-hours';

const friday = '2026-06-05';
const text = (moment?: Date) => moment && dayjs(moment).format('ddd HH:mm');

/**
 * Hours are decimal, so 17.5 is 17:30. The number after them is `minutesBeforeClosing`: closing at
 * 23:00 with 90 gives 21:30. Venues open all day ignore it and end at 23:45. Rows without times
 * expect null.
 */
const cases: [string, DayHours | null, number, string?, string?][] = [
  ['open in the evening', { open: 18, close: 23 }, 90, 'Fri 18:00', 'Fri 21:30'],
  ['open until two in the morning', { open: 18, close: 2 }, 15, 'Fri 18:00', 'Sat 01:45'],
  ['open until midnight', { open: 12, close: 0 }, 15, 'Fri 12:00', 'Fri 23:45'],
  ['open all day', { fullDay: true }, 90, 'Fri 00:00', 'Fri 23:45'],
  ['open all day, though it has hours', { open: 9, close: 17, fullDay: true }, 15, 'Fri 00:00', 'Fri 23:45'],
  ['open from half past five', { open: 17.5, close: 23.75 }, 15, 'Fri 17:30', 'Fri 23:30'],
  ['closed', { open: 12, close: 22, closed: true }, 15],
  ['closed, though marked as open all day', { fullDay: true, closed: true }, 15],
  ['unknown hours', { open: -1, close: -1 }, 15],
  ['open for less time than a booking takes', { open: 12, close: 13 }, 90],
  ['no hours for that day', null, 15],
];

it.each(cases)('finds the first and last bookable time: %s', (_, hours, minutesBeforeClosing, first, last) => {
  const found = bookableHours({ openHours: { friday: hours } }, friday, minutesBeforeClosing);
  expect([text(found?.first), text(found?.last)]).toEqual([first, last]);
});

// On 29 March 2026, the clocks in London go from 1:00 to 2:00, on 25 October from 2:00 to 1:00.
it.each([
  { what: 'the clocks go forward', day: '2026-03-28', before: 15, times: ['00:30', '00:45'] },
  { what: 'the clocks go forward (long bookings)', day: '2026-03-28', before: 90, times: ['23:15', '23:30'] },
  { what: 'the clocks go back', day: '2026-10-24', before: 15, times: ['01:30', '01:45'] },
  { what: 'the clocks stay the same', day: '2026-03-21', before: 15, times: ['01:30', '01:45'] },
])('offers the last times before closing at two when $what', ({ day, before, times }) => {
  // Must come before any date is calculated, since the result depends on the time zone's clock
  // changes.
  vi.stubEnv('TZ', 'Europe/London');
  // On the night of 28 March, 2:00 comes one real hour after midnight. So 90 minutes before
  // closing is 23:30, not 00:30.
  const hours = bookableHours({ openHours: { saturday: { open: 18, close: 2 } } }, day, before)!;
  const starts = startsIn(hours, new Date(`${day}T12:00`));
  expect(starts.slice(-2).map((start) => dayjs(start).format('HH:mm'))).toEqual(times);
  vi.unstubAllEnvs();
});

it('offers only times in the future', () => {
  const hours = bookableHours({ openHours: { friday: { open: 18, close: 20 } } }, friday, 15)!;
  // Months count from zero, so 5 is June. 19:00 itself is left out, because a start must be later
  // than now.
  const starts = startsIn(hours, new Date(2026, 5, 5, 19));
  expect(starts.map(text)).toEqual(['Fri 19:15', 'Fri 19:30', 'Fri 19:45']);
});
