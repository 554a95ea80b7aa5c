/*
 * Checks how missing or outdated choices are filled in: the arrival from the clock, the party size
 * from the venue.
 */
import type { WantedBooking } from '../form/wanted-booking';
import { visitTo } from './visit';

afterEach(() => vi.useRealTimers());

const today = '2026-12-22';
const friday = '2026-12-25';

// At 19:20 a wish for 18:30 today has passed and moves to 20:00, but on Friday it stands. At 23:10
// the next full hour is 00:00 tomorrow, even if today was chosen.
it.each<[string, WantedBooking, string]>([
  ['19:20', {}, '2026-12-22 20:00'],
  ['23:10', {}, '2026-12-23 00:00'],
  ['23:10', { day: today }, '2026-12-23 00:00'],
  ['19:20', { day: friday }, '2026-12-25 20:00'],
  ['19:20', { time: '21:30' }, '2026-12-22 21:30'],
  ['19:20', { time: '18:30' }, '2026-12-22 20:00'],
  ['19:20', { day: today, time: '18:30' }, '2026-12-22 20:00'],
  ['19:20', { day: friday, time: '18:30' }, '2026-12-25 18:30'],
])('at %s, the choices %j lead to a visit at %s', (now, wanted, arrival) => {
  vi.useFakeTimers({ now: new Date(`2026-12-22T${now}:00`) });
  const { date, time } = visitTo({}, wanted);
  expect(`${date} ${time}`).toBe(arrival);
});

// The user's number goes first, then the venue's minimum, then two.
it.each([
  [{ people: 5 }, 4, 5],
  [{}, 4, 4],
  [{}, null, 2],
])('the choices %j at a venue with a minimum of %s people lead to a party of %s', (wanted, minBookingLimit, people) => {
  expect(visitTo({ minBookingLimit }, wanted).people).toBe(people);
});
