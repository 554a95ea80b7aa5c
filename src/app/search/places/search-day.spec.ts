import { withWeekday } from './search-day';

const newYork = { location: { lat: 40.73, lon: -73.99 } };
const late = { gte: 1, lte: 6, type: 'close' as const };

afterEach(() => vi.unstubAllEnvs());

it.each([
  ['there', newYork, 'thursday'],
  ['on the phone, where the place is unknown', {}, 'friday'],
])('searches on the day that it is %s', async (_, place, day) => {
  vi.stubEnv('TZ', 'Africa/Johannesburg');
  const moment = new Date('2026-05-14T23:00-04:00');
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
