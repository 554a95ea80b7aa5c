/*
 * Checks how `withWeekday` replaces "today" in both the hours and the vibe filter, around the
 * change of day at 6 in the morning.
 */
import { withWeekday } from './search-day';

const newYork = { location: { lat: 40.73, lon: -73.99 } };
const late = { gte: 1, lte: 6, type: 'close' as const };

afterEach(() => vi.unstubAllEnvs());

// In 2026 the 15th of May is a Friday.
it.each([
  ['of the evening before, after midnight there', newYork, '2026-05-15T02:00-04:00', 'thursday'],
  ['of the evening before, until 6 in the morning there', newYork, '2026-05-15T05:59-04:00', 'thursday'],
  ['of the new day, from 6 in the morning there', newYork, '2026-05-15T06:00-04:00', 'friday'],
  ['in the phone’s time zone, if the place is unknown', {}, '2026-05-15T06:00+02:00', 'friday'],
])('replaces "today" by the weekday %s', async (_, place, time, day) => {
  // Johannesburg is six hours ahead of New York in May, so 02:00 there is already 08:00 on Friday
  // here. The result "thursday" therefore proves that the place's zone decides.
  vi.stubEnv('TZ', 'Africa/Johannesburg');
  const moment = new Date(time);
  const inputs = { dayFilter: { day: 'today', ...late }, vibeFilter: { day: 'today', type: 'Chilled' }, price: '2' };
  expect(await withWeekday(inputs, place, moment)).toEqual({
    dayFilter: { day, ...late },
    vibeFilter: { day, type: 'Chilled' },
    price: '2',
  });
});

it('keeps a weekday that is already set', async () => {
  const inputs = { dayFilter: { day: 'sunday', ...late } };
  expect(await withWeekday(inputs, newYork)).toEqual(inputs);
});
