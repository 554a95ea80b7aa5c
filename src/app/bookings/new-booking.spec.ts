/*
 * Checks that a booking just after midnight keeps the venue's date and time, in English when
 * submitted and in Afrikaans when shown.
 */
import { setTexts, speak } from 'app/core/language/texts';
import af from 'assets/i18n/af.json';
import 'dayjs/esm/locale/af';
import { bookedDate, bookedTimes } from './booked-times';
import { nextTry } from './form/wanted-booking';
import { submissionOf } from './new-booking';

afterEach(() => {
  // The language is shared state, so it is reset for later tests.
  speak('en');
  vi.unstubAllEnvs();
});

it("a booking has English texts for the venue, and is shown in the user's language and the venue's time zone", () => {
  vi.stubEnv('TZ', 'America/New_York');
  setTexts('af', af);
  speak('af');
  const entity = { location: { lat: -33.92, lon: 18.42 } };
  // In New York this moment is still 18:30 on Friday 8 May, so using the device's zone would give
  // another day.
  const start = new Date('2026-05-09T00:30+02:00');
  const next = nextTry({}, { people: 2, day: '2026-05-08', time: '00:30' });
  const { dateString, timeString } = submissionOf(entity, start, next, 'h:mm a');
  expect([dateString, timeString]).toEqual(['Saturday 9th May 2026', '12:30 am']);

  // The booking has no duration; the expected end is 90 minutes after the start, 0:30 to 2:00.
  const booking = { entity, dateTimestamp: start.getTime() };
  expect([bookedDate(booking, 'dddd D MMMM H:mm'), bookedTimes(booking)]).toEqual([
    'Saterdag 9 Mei 0:30',
    expect.stringMatching(/^12:30.* tot 2:00/),
  ]);
});
