/*
 * Checks the first and last time that can be requested under different opening hours and at
 * different moments, then how long before closing the last one lies, and when the first day
 * becomes tomorrow.
 */
import type { DayHours } from 'app/api/models/opening-hours';
import { dayjs } from 'app/core/utils/helpers/dates';
import { firstRequestDay, requestTimes } from './request-times';

/**
 * Gives undefined for a missing moment, so a row without expected times stands for an empty list.
 */
const text = (moment?: Date) => moment && dayjs(moment).format('ddd HH:mm');

// All cases are about Friday, 5 June 2026, and the opening hours of that day.
const noon = '2026-06-05T12:00';
const dayBefore = '2026-06-04T12:00';
const evening: DayHours = { open: 18, close: 2 };

// At 17:20, a venue open since noon is offered from the next full hour, 18:00. One that opened at
// 17:30 wasn't open yet at 17:00, so at 17:40 it is offered from the next quarter, 17:45. At
// 20:10, the next full hour is 21:00, too late for a venue that closes then.
it.each<[string, string, DayHours | null | 'no hours at all', string?, string?]>([
  ['open until two', dayBefore, evening, 'Fri 18:00', 'Sat 01:45'],
  ['open until two, later today', noon, evening, 'Fri 18:00', 'Sat 01:45'],
  ['open all day, today', '2026-06-05T09:20', { fullDay: true, open: 9, close: 17 }, 'Fri 10:00', 'Fri 23:45'],
  ['open since noon', '2026-06-05T17:20', { open: 12, close: 23 }, 'Fri 18:00', 'Fri 22:45'],
  ['opened ten minutes ago', '2026-06-05T17:40', { open: 17.5, close: 23 }, 'Fri 17:45', 'Fri 22:45'],
  ['closing within the hour', '2026-06-05T20:10', { open: 12, close: 21 }],
  ['closed for today', '2026-06-05T20:10', { open: 9, close: 17 }],
  ['closed, though marked as open all day', noon, { fullDay: true, closed: true }],
  ['no hours for that day', noon, null],
  ['unknown hours, today', '2026-06-05T08:10', { open: -1, close: -1 }, 'Fri 10:00', 'Fri 19:45'],
  ['unknown hours, later today', '2026-06-05T15:10', { open: -1, close: 21 }, 'Fri 15:15', 'Fri 20:45'],
  ['unknown hours, another day', dayBefore, { open: -1, close: -1 }],
  ['no hours at all, today', '2026-06-05T15:10', 'no hours at all', 'Fri 15:15', 'Fri 21:45'],
  ['no hours at all, another day', dayBefore, 'no hours at all', 'Fri 10:00', 'Fri 21:45'],
])('finds the first and last time to request: %s, at %s', (_, now, hours, first, last) => {
  // Hours of null for Friday mean closed, while a venue without any hours gets default times.
  const openHours = hours === 'no hours at all' ? null : { friday: hours };
  const times = requestTimes({ openHours }, '2026-06-05', new Date(now));
  expect([text(times[0]), text(times.at(-1))]).toEqual([first, last]);
});

it.each([
  { takes: 'auto-confirms bookings of 75 minutes', canAutoBook: true, last: 'Fri 19:45' },
  { takes: 'confirms each booking itself', canAutoBook: false, last: 'Fri 20:45' },
  { takes: 'auto-confirms bookings of any length', canAutoBook: true, bookingDurationMins: null, last: 'Fri 20:45' },
])(
  'a venue that closes at nine and $takes can be booked until $last',
  ({ canAutoBook, bookingDurationMins = 75, last }) => {
    // The default of 75 applies only where the row has no duration; null is kept. 75 minutes
    // before 21:00 is 19:45, and without a duration the last start is a quarter of an hour before
    // closing.
    const config = { bookingConfig: { canAutoBook, bookingDurationMins } };
    const venue = { openHours: { friday: { open: 12, close: 21 } }, config };
    expect(text(requestTimes(venue, '2026-06-05', new Date(dayBefore)).at(-1))).toBe(last);
  },
);

it('starts with tomorrow from nine in the evening', () => {
  // Three hours are added: 20:59 becomes 23:59 on the same day, 21:00 becomes midnight.
  const days = ['2026-06-05T20:59', '2026-06-05T21:00'].map((now) => firstRequestDay({}, new Date(now)));
  expect(days).toEqual(['2026-06-05', '2026-06-06']);
});
