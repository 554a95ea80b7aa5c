import type { DayHours } from 'app/api/models/opening-hours';
import { dayjs } from 'app/core/utils/helpers/dates';
import { firstRequestDay, requestTimes } from './request-times';

const text = (moment?: Date) => moment && dayjs(moment).format('ddd HH:mm');

// Friday the 5th of June 2026; the hours are Friday's.
const noon = '2026-06-05T12:00';
const dayBefore = '2026-06-04T12:00';
const evening: DayHours = { open: 18, close: 2 };

it.each<[string, string, DayHours | null | 'no hours at all', string?, string?]>([
  ['a late bar', dayBefore, evening, 'Fri 18:00', 'Sat 01:45'],
  ['a late bar, later today', noon, evening, 'Fri 18:00', 'Sat 01:45'],
  ['all day, today', '2026-06-05T09:20', { fullDay: true, open: 9, close: 17 }, 'Fri 10:00', 'Fri 23:45'],
  ['open since noon', '2026-06-05T17:20', { open: 12, close: 23 }, 'Fri 18:00', 'Fri 22:45'],
  ['opened just now', '2026-06-05T17:40', { open: 17.5, close: 23 }, 'Fri 17:45', 'Fri 22:45'],
  ['closing within the hour', '2026-06-05T20:10', { open: 12, close: 21 }],
  ['over for today', '2026-06-05T20:10', { open: 9, close: 17 }],
  ['closed, though open all day', noon, { fullDay: true, closed: true }],
  ['no entry', noon, null],
  ['not filled in, today', '2026-06-05T08:10', { open: -1, close: -1 }, 'Fri 10:00', 'Fri 19:45'],
  ['not filled in, later today', '2026-06-05T15:10', { open: -1, close: 21 }, 'Fri 15:15', 'Fri 20:45'],
  ['not filled in, another day', dayBefore, { open: -1, close: -1 }],
  ['no hours at all, today', '2026-06-05T15:10', 'no hours at all', 'Fri 15:15', 'Fri 21:45'],
  ['no hours at all, another day', dayBefore, 'no hours at all', 'Fri 10:00', 'Fri 21:45'],
])('%s, seen at %s', (_, now, hours, first, last) => {
  const openHours = hours === 'no hours at all' ? null : { friday: hours };
  const times = requestTimes({ openHours }, '2026-06-05', new Date(now));
  expect([text(times[0]), text(times.at(-1))]).toEqual([first, last]);
});

it.each([
  { takes: 'whoever books, until the table has to be free again', canAutoBook: true, last: 'Fri 19:45' },
  { takes: 'requests until it closes', canAutoBook: false, last: 'Fri 20:45' },
  { takes: 'whoever books, for as long as they like', canAutoBook: true, bookingDurationMins: null, last: 'Fri 20:45' },
])('a venue that closes at nine takes $takes', ({ canAutoBook, bookingDurationMins = 75, last }) => {
  const config = { bookingConfig: { canAutoBook, bookingDurationMins } };
  const venue = { openHours: { friday: { open: 12, close: 21 } }, config };
  expect(text(requestTimes(venue, '2026-06-05', new Date(dayBefore)).at(-1))).toBe(last);
});

it('begins with tomorrow from nine in the evening on', () => {
  const days = ['2026-06-05T20:59', '2026-06-05T21:00'].map((now) => firstRequestDay({}, new Date(now)));
  expect(days).toEqual(['2026-06-05', '2026-06-06']);
});
