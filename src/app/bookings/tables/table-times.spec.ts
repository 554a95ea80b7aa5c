/*
 * Checks how the bookable times of one Friday are chosen and displayed. Each night goes through
 * `tableTimes` first, and its result feeds both `wantedTime` and `lastOfDate`, so a row covers the
 * whole chain for one venue and one current time. A separate test picks a table by size.
 */
import type { DayHours } from 'app/api/models/opening-hours';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { FreeTable } from './free-times';
import { lastOfDate, smallestTable, tableTimes, wantedTime } from './table-times';

const friday = '2026-06-05';
const lateBar = { open: 18, close: 2 };

/**
 * The weekday shows whether 00:30 belongs to Friday's night or to Friday's own early morning. An
 * undefined moment stays undefined, as the last row expects.
 */
const text = (moment?: Date) => moment && dayjs(moment).format('ddd HH:mm');

/**
 * Each row holds the name, hours, current time, wanted time, expected choice and expected last
 * time of the date.
 */
const nights: [string, DayHours, string, string | undefined, string?, string?][] = [
  [
    'starts with the first available time',
    { open: 12, close: 23 },
    '2026-06-05T14:07',
    undefined,
    'Fri 14:15',
    'Fri 21:30',
  ],
  ['keeps the wanted time', { open: 12, close: 23 }, '2026-06-05T14:07', '19:30', 'Fri 19:30', 'Fri 21:30'],
  [
    'ignores a wanted time that has passed',
    { open: 12, close: 23 },
    '2026-06-05T14:07',
    '13:00',
    'Fri 14:15',
    'Fri 21:30',
  ],
  ['finds a wanted time after midnight', lateBar, '2026-06-05T14:07', '00:30', 'Sat 00:30', 'Fri 23:45'],
  [
    'offers the times after midnight when it is almost midnight',
    lateBar,
    '2026-06-05T23:50',
    undefined,
    'Sat 00:00',
    'Sat 00:30',
  ],
  ['offers no time when none is left', { open: 12, close: 23 }, '2026-06-05T21:30', '19:30'],
];

it.each(nights)('%s', (_, hours, now, wanted, time, last) => {
  // A booking takes 90 minutes, so closing at 23 makes 21:30 the last start, and closing at 2
  // makes it 00:30.
  const venue = { openHours: { friday: hours }, config: { bookingConfig: { bookingDurationMins: 90 } } };
  const times = tableTimes(venue, friday, new Date(now));
  expect([wantedTime(venue, friday, times, wanted), lastOfDate(venue, times)].map(text)).toEqual([time, last]);
});

it('takes the smallest table that is free at the time', () => {
  // Months count from zero, so 5 is June.
  const [seven, eight] = [19, 20].map((hour) => new Date(2026, 5, 5, hour));
  const tables: FreeTable[] = [
    { id: 'large', maxPeople: 10, availableSlots: [seven, eight] },
    { id: 'small', maxPeople: 2, availableSlots: [eight] },
    { id: 'middle', maxPeople: 4, availableSlots: [seven, eight] },
  ];
  // The copied dates are different objects, so slots must match by their time value. At seven, 4
  // seats beat 10; at eight, 2 seats win.
  expect([seven, eight].map((time) => smallestTable(tables, new Date(time))?.id)).toEqual(['middle', 'small']);
});
