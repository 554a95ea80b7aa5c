/*
 * Checks the pure functions behind the search for free times: which starts a booking blocks, which
 * times are offered around a wanted one, and how wide the query for bookings must be.
 */
import { RecordStatus } from 'app/api/enums/app-enums';
import { dayjs } from 'app/core/utils/helpers/dates';
import { startsIn } from '../form/bookable-hours';
import { momentAt } from '../venue-clock';
import { daysAround, timesAround, withFreeTimes } from './free-times';

/**
 * Hours from 24 on fall on the next day, so `at(25)` is 01:00 on 6 June.
 */
const at = (hour: number, minute = 0) => momentAt(null, '2026-06-05', hour * 60 + minute);
const texts = (times: Date[]) => times.map((time) => dayjs(time).format('HH:mm'));
const evening = startsIn({ first: at(17), last: at(25) }, at(0));

it.each([
  { status: RecordStatus.PENDING, taken: ['17:45', '20:15'], count: 11 },
  { status: RecordStatus.INACTIVE, taken: ['19:00', '19:00'], count: 1 },
])('a booking at 19:00 that is $status blocks its table for $count starting times', ({ status, taken, count }) => {
  const bookings = { items: [{ dateTimestamp: at(19).getTime(), status }], nextToken: null };
  const free = texts(withFreeTimes({ bookings }, evening, 90).availableSlots);
  const missing = texts(evening).filter((time) => !free.includes(time));
  // A start is blocked if it is less than 90 minutes away. That covers 75 minutes on both sides of
  // 19:00, five quarters each plus 19:00 itself, which makes 11; 17:30 and 20:30 stay free.
  expect([missing[0], missing.at(-1), missing.length]).toEqual([...taken, count]);
});

it.each([
  ['in the middle of the evening', at(19), '18:00 18:15 18:30 18:45 19:00 19:15'],
  ['before all free times', at(12), '17:00 17:15 17:30'],
  ['after all free times', at(26), '00:15 00:30 00:45 01:00'],
  ['the last one in the picker', at(23, 45), '22:45 23:00 23:15 23:30 23:45 00:00 00:15 00:30 00:45 01:00'],
])('offers times around a wanted time that is %s', (_, wanted, offered) => {
  expect(texts(timesAround(wanted, evening, at(23, 45))).join(' ')).toBe(offered);
});

it.each(['2026-06-05T18:00:00+00:00', '2026-06-05T13:00:00-05:00', '2026-06-06T05:00:00+10:00'])(
  'reads a booking at %s when checking a start at 19:00 UTC',
  (dateTime) => {
    const start = new Date('2026-06-05T19:00Z');
    const [from, to] = daysAround(start, start).between;
    // Compares as text, like a backend that ignores offsets. All three values are 18:00 or 19:00
    // UTC.
    expect(from < dateTime && dateTime < to).toBe(true);
  },
);
