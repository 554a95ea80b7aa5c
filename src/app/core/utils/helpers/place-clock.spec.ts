/*
 * Checks the conversion between a place's wall clock and exact moments, whatever the time zone of
 * the phone. Each row sets the phone's zone, turns a date and an hour at the place into a moment,
 * and reads that moment back on the place's clock. The later tests cover the day to which a night
 * belongs, and invalid dates.
 */
import { type Place, clockAt, dateAt, dayOf, momentAt } from './place-clock';

const capeTown = { location: { lat: -33.92, lon: 18.42 } };
const london = { location: { lat: 51.51, lon: -0.13 } };
const mumbai = { location: { lat: 19.08, lon: 72.88 } };
const honolulu = { location: { lat: 21.31, lon: -157.86 } };
/**
 * Zeros count as coordinates that nobody entered, so the phone's time zone applies, as it does for
 * impossible ones.
 */
const unknown = { location: { lat: 0, lon: 0 } };
const nowhere = { location: { lat: 120, lon: 400 } };

/**
 * Hours are decimal and may exceed 24: 24.5 on 10 July is 00:30 on 11 July.
 */
const [evening, lateNight] = [19.5, 24.5];

afterEach(() => vi.unstubAllEnvs());

// In London the clocks go forward at 01:00 on 29 March, and back at 02:00 on 25 October.
it.each<[what: string, phone: string, place: Place, date: string, hours: number, shown: string]>([
  ['an evening in another time zone', 'Europe/London', capeTown, '2026-01-09', evening, '2026-01-09T19:30:00+02:00'],
  ['an hour past midnight', 'Europe/London', capeTown, '2026-07-10', lateNight, '2026-07-11T00:30:00+02:00'],
  [
    'a place in the time zone of the phone',
    'Europe/London',
    london,
    '2026-07-10',
    evening,
    '2026-07-10T19:30:00+01:00',
  ],
  ['a place without coordinates', 'Europe/London', {}, '2026-07-10', evening, '2026-07-10T19:30:00+01:00'],
  [
    'coordinates that were left at zero',
    'Africa/Johannesburg',
    unknown,
    '2026-07-10',
    evening,
    '2026-07-10T19:30:00+02:00',
  ],
  ['coordinates that don’t exist', 'Europe/London', nowhere, '2026-01-09', evening, '2026-01-09T19:30:00+00:00'],
  ['an offset with half an hour', 'Africa/Johannesburg', mumbai, '2026-07-10', evening, '2026-07-10T19:30:00+05:30'],
  ['a place beyond the date line', 'Pacific/Auckland', honolulu, '2026-07-10', evening, '2026-07-10T19:30:00-10:00'],
  [
    'an hour that summer time skips on the phone',
    'Europe/London',
    capeTown,
    '2026-03-29',
    1.5,
    '2026-03-29T01:30:00+02:00',
  ],
  [
    'the hour after the one that is skipped on the phone',
    'Europe/London',
    capeTown,
    '2026-03-29',
    2.5,
    '2026-03-29T02:30:00+02:00',
  ],
  [
    'the hour before summer time begins at the place',
    'Africa/Johannesburg',
    london,
    '2026-03-29',
    0.5,
    '2026-03-29T00:30:00+00:00',
  ],
  [
    'the hour after summer time has begun at the place',
    'Africa/Johannesburg',
    london,
    '2026-03-29',
    2.25,
    '2026-03-29T02:15:00+01:00',
  ],
  [
    'an hour that summer time skips at the place',
    'Africa/Johannesburg',
    london,
    '2026-03-29',
    1.5,
    '2026-03-29T02:30:00+01:00',
  ],
  [
    'an hour that occurs twice at the place',
    'Africa/Johannesburg',
    london,
    '2026-10-25',
    1.5,
    '2026-10-25T01:30:00+01:00',
  ],
  [
    'the hour after the one that occurs twice',
    'Africa/Johannesburg',
    london,
    '2026-10-25',
    2.5,
    '2026-10-25T02:30:00+00:00',
  ],
  ['a skipped hour without coordinates', 'Europe/London', {}, '2026-03-29', 1.5, '2026-03-29T02:30:00+01:00'],
])('momentAt supports %s, with the phone in %s', (_, phone, place, date, hours, shown) => {
  // The zone has to be set before any date is created, since local times are worked out from it.
  vi.stubEnv('TZ', phone);
  const moment = momentAt(place, date, hours * 60);
  // Compares the instants only; the next line checks the offset. An hour that the place skips
  // moves forward, from 01:30 to 02:30, and one that occurs twice means its first occurrence,
  // still in summer time.
  expect(moment).toEqual(new Date(shown));
  expect(clockAt(place, moment).format('YYYY-MM-DDTHH:mm:ssZ')).toBe(shown);
});

// The clocks go forward on the first date and back on the second; the third is an ordinary day.
it.each(['2026-03-29', '2026-10-25', '2026-05-17'])(
  'dayOf counts the hours before 06:00 on %s as the day before',
  (date) => {
    // 359 minutes are 05:59 and 360 are 06:00. They mean the time on the clock, not the time
    // elapsed since midnight, which differs by an hour when the clocks change.
    const days = [359, 360].map((minutes) => dayOf(momentAt(london, date, minutes), london));
    // `Date.parse` reads a bare date as midnight UTC. Twelve hours earlier is noon UTC on the
    // previous day, which has the same date in London in summer and winter.
    expect(days).toEqual([dateAt(london, Date.parse(date) - 12 * 3600_000), date]);
  },
);

// NaN is what `Date.parse` returns for a text that it can't read.
it('dateAt returns "Invalid Date" for an invalid date, and does not throw', () =>
  expect(dateAt(capeTown, NaN)).toBe('Invalid Date'));
