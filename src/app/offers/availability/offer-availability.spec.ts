/*
 * Checks how an offer's days, hours and first day combine into an availability and a text for the
 * next chance to use it. The first table uses local times and offers without a venue, and the
 * second sets the device's zone against that of a venue. The remaining tests call `offerDays` and
 * `isWithinHours` directly, and switch the language to see the texts translated.
 */
import { setTexts, speak } from 'app/core/language/texts';
import af from 'assets/i18n/af.json';
import { isWithinHours, offerAvailability, offerDays } from './offer-availability';

// The 15th of June 2015 was a Monday.
const [monday, tuesday, wednesday, friday, saturday, sunday] = [15, 16, 17, 19, 20, 21].map((day) => `2015-06-${day}`);
const evening = { startTime: '18:00', endTime: '23:00' };
/**
 * Ends on the next day, since 02:00 isn't after 22:00. On Saturday these hours run until 02:00 on
 * Sunday, which is why Sunday at 01:00 counts as Saturday night while Saturday at 01:00 doesn't.
 */
const night = { startTime: '22:00', endTime: '02:00' };

// Rows without `isAvailable` expect false. The start itself is outside the hours: on Friday at
// 18:00 the offer isn't available yet and the next day is still "Fri", and a minute later it is
// available. At 23:30 that Friday's start has passed, so the search goes on to the same weekday a
// week later and gives "Fri" again.
it.each([
  { on: 'all times', offer: {}, at: `${monday} 00:00`, next: null, isAvailable: true },
  { on: 'every day', offer: { daysAvailable: [7] }, at: `${monday} 10:00`, next: null, isAvailable: true },
  { on: 'weekdays', offer: { daysAvailable: [8] }, at: `${wednesday} 10:00`, next: null, isAvailable: true },
  { on: 'weekdays', offer: { daysAvailable: [8] }, at: `${saturday} 10:00`, next: 'Mon' },
  { on: 'weekends', offer: { daysAvailable: [9] }, at: `${friday} 10:00`, next: 'Sat' },
  { on: 'Mon to Sat', offer: { daysAvailable: [6, 8] }, at: `${wednesday} 10:00`, next: null, isAvailable: true },
  { on: 'two days', offer: { daysAvailable: [3, 1] }, at: `${tuesday} 10:00`, next: 'Wed' },
  { on: 'two days', offer: { daysAvailable: [3, 1] }, at: `${friday} 10:00`, next: 'Mon' },
  { on: 'various dates', offer: { daysAvailable: [-1] }, at: `${monday} 10:00`, next: 'Various Dates' },

  { on: 'every evening', offer: { daysAvailable: [7], ...evening }, at: `${monday} 10:00`, next: 'Mon, 18:00-23:00' },
  { on: 'Friday evening', offer: { daysAvailable: [5], ...evening }, at: `${friday} 18:00`, next: 'Fri, 18:00-23:00' },
  {
    on: 'Friday evening',
    offer: { daysAvailable: [5], ...evening },
    at: `${friday} 18:01`,
    next: '18:00-23:00',
    isAvailable: true,
  },
  { on: 'two days', offer: { daysAvailable: [5, 2], ...evening }, at: `${friday} 23:00`, next: 'Tues, 18:00-23:00' },
  { on: 'Friday evening', offer: { daysAvailable: [5], ...evening }, at: `${friday} 23:30`, next: 'Fri, 18:00-23:00' },
  { on: 'every evening', offer: evening, at: `${monday} 23:30`, next: '18:00-23:00' },

  {
    on: 'Saturday night',
    offer: { daysAvailable: [6], ...night },
    at: `${sunday} 01:00`,
    next: '22:00-02:00',
    isAvailable: true,
  },
  { on: 'Saturday night', offer: { daysAvailable: [6], ...night }, at: `${saturday} 01:00`, next: 'Sat, 22:00-02:00' },
  {
    on: 'Friday from 18:00',
    offer: { daysAvailable: [5], startTime: '18:00' },
    at: `${friday} 20:00`,
    next: '18:00',
    isAvailable: true,
  },
  {
    on: 'Friday from 18:00',
    offer: { daysAvailable: [5], startTime: '18:00' },
    at: `${saturday} 00:30`,
    next: 'Fri, 18:00',
  },
  { on: 'the daytime', offer: { endTime: '19:00' }, at: `${friday} 00:30`, next: 'until 19:00', isAvailable: true },
  {
    on: 'Friday until 19:00',
    offer: { daysAvailable: [5], endTime: '19:00' },
    at: `${friday} 20:00`,
    next: 'Fri, until 19:00',
  },

  {
    on: 'a first day',
    offer: { dateAvailable: tuesday, daysAvailable: [7] },
    at: `${monday} 23:59`,
    next: 'June 16, 2015',
  },
  { on: 'a first day', offer: { dateAvailable: tuesday }, at: `${tuesday} 00:00`, next: null, isAvailable: true },
  { on: 'an invalid day', offer: { dateAvailable: 'soon' }, at: `${tuesday} 00:00`, next: null, isAvailable: true },
])('at $at, tells when an offer for $on is available', ({ offer, at, next, isAvailable = false }) => {
  expect(offerAvailability(offer, new Date(at))).toEqual({ isAvailable, nextDateAvailable: next });
});

const newYork = { location: { lat: 40.73, lon: -73.99 } };
/**
 * At 18:30 in Cape Town it is 12:30 in New York, so the same moment is within these hours for an
 * offer without a venue and before them for one in New York.
 */
const happyHour = { daysAvailable: [5], startTime: '17:00', endTime: '19:00' };

// New York is six hours behind Cape Town.
it.each([
  {
    name: 'during the hours in New York',
    offer: { ...happyHour, entity: newYork },
    at: '2015-06-19T18:30-04:00',
    next: '17:00-19:00',
    isAvailable: true,
  },
  {
    name: 'before the hours in New York',
    offer: { ...happyHour, entity: newYork },
    at: '2015-06-19T18:30+02:00',
    next: 'Fri, 17:00-19:00',
  },
  {
    name: 'in the phone’s time zone without a venue',
    offer: happyHour,
    at: '2015-06-19T18:30+02:00',
    next: '17:00-19:00',
    isAvailable: true,
  },
  {
    name: 'on the first day in New York',
    offer: { dateAvailable: '2015-06-19T03:00Z', entity: newYork },
    at: '2015-06-18T00:00-04:00',
    next: null,
    isAvailable: true,
  },
  {
    name: 'before the first day in New York',
    offer: { dateAvailable: '2015-06-19', entity: newYork },
    at: '2015-06-19T05:00+02:00',
    next: 'June 19, 2015',
  },
])('uses the time zone of the offer’s venue: $name', ({ offer, at, next, isAvailable = false }) => {
  // The row without a venue depends on the device's zone: 18:30+02:00 is within 17:00 to 19:00
  // only if the device's clock shows about that time too.
  vi.stubEnv('TZ', 'Africa/Johannesburg');
  expect(offerAvailability(offer, new Date(at))).toEqual({ isAvailable, nextDateAvailable: next });
  vi.unstubAllEnvs();
});

it('lists each weekday of an offer once, without changing the codes passed in', () => {
  const codes = [6, 9, 1, -1];
  // Code 9 stands for 0 and 6, so 6 occurs twice before the filter. Filtering the ordered list of
  // all weekdays removes the duplicate, sorts the days and drops -1, which is no weekday.
  expect(offerDays(codes)).toEqual([0, 1, 6]);
  expect(codes).toEqual([6, 9, 1, -1]);
});

it('checks the hours of an offer on any weekday by default', () => {
  const offer = { daysAvailable: [5], ...night };
  // Monday counts although the offer is only for Fridays, because no list of days is passed. At
  // 03:00 the hours that began on Sunday evening have been over for an hour.
  expect(isWithinHours(offer, new Date(`${monday} 23:00`))).toBe(true);
  expect(isWithinHours(offer, new Date(`${monday} 03:00`))).toBe(false);
});

it('translates the next day and the next date into the user’s language', async () => {
  // Importing the locale registers it with dayjs, which needs it for the month name "Junie".
  await import('dayjs/esm/locale/af');
  setTexts('af', af);
  speak('af');
  const texts = [{ daysAvailable: [9] }, { dateAvailable: wednesday }].map(
    (offer) => offerAvailability(offer, new Date(`${monday} 10:00`)).nextDateAvailable,
  );
  // The texts have already been computed, so the language can change back before the check. A
  // failed comparison then doesn't leave Afrikaans switched on.
  speak('en');
  expect(texts).toEqual(['Sa', '17 Junie 2015']);
});
