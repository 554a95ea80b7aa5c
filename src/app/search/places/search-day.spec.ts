import { withWeekday } from './search-day';

const newYork = { location: { lat: 40.73, lon: -73.99 } };
const late = { gte: 1, lte: 6, type: 'close' as const };

afterEach(() => vi.unstubAllEnvs());

// In 2026 the 15th of May is a Friday.
it.each([
  ['in the evening there', newYork, '2026-05-15T02:00-04:00', 'thursday'],
  ['until 6 in the morning there', newYork, '2026-05-15T05:59-04:00', 'thursday'],
  ['from then on', newYork, '2026-05-15T06:00-04:00', 'friday'],
  ['by the clock of the phone, where the place is unknown', {}, '2026-05-15T06:00+02:00', 'friday'],
])('searches %s for the day whose night it is', async (_, place, time, day) => {
  vi.stubEnv('TZ', 'Africa/Johannesburg');
  const moment = new Date(time);
  const inputs = { dayFilter: { day: 'today', ...late }, vibeFilter: { day: 'today', type: 'Chilled' }, price: '2' };
  expect(await withWeekday(inputs, place, moment)).toEqual({
    dayFilter: { day, ...late },
    vibeFilter: { day, type: 'Chilled' },
    price: '2',
  });
});

it('leaves a day that is named', async () => {
  const inputs = { dayFilter: { day: 'sunday', ...late } };
  expect(await withWeekday(inputs, newYork)).toEqual(inputs);
});
