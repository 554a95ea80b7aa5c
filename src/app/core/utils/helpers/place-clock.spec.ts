import { type Place, clockAt, dateAt, dayOf, momentAt } from './place-clock';

const capeTown = { location: { lat: -33.92, lon: 18.42 } };
const london = { location: { lat: 51.51, lon: -0.13 } };
const mumbai = { location: { lat: 19.08, lon: 72.88 } };
const honolulu = { location: { lat: 21.31, lon: -157.86 } };
const unknown = { location: { lat: 0, lon: 0 } };
const nowhere = { location: { lat: 120, lon: 400 } };

const [evening, lateNight] = [19.5, 24.5];

afterEach(() => vi.unstubAllEnvs());

// In London the clocks go forward at 01:00 on 29 March, and back at 02:00 on 25 October.
it.each<[what: string, phone: string, place: Place, date: string, hours: number, shown: string]>([
  ['an evening far away', 'Europe/London', capeTown, '2026-01-09', evening, '2026-01-09T19:30:00+02:00'],
  ['past midnight', 'Europe/London', capeTown, '2026-07-10', lateNight, '2026-07-11T00:30:00+02:00'],
  ['on the phone’s own clock', 'Europe/London', london, '2026-07-10', evening, '2026-07-10T19:30:00+01:00'],
  ['without coordinates', 'Europe/London', {}, '2026-07-10', evening, '2026-07-10T19:30:00+01:00'],
  [
    'with coordinates that were left at zero',
    'Africa/Johannesburg',
    unknown,
    '2026-07-10',
    evening,
    '2026-07-10T19:30:00+02:00',
  ],
  ['with coordinates that don’t exist', 'Europe/London', nowhere, '2026-01-09', evening, '2026-01-09T19:30:00+00:00'],
  ['by half an hour', 'Africa/Johannesburg', mumbai, '2026-07-10', evening, '2026-07-10T19:30:00+05:30'],
  ['beyond the date line', 'Pacific/Auckland', honolulu, '2026-07-10', evening, '2026-07-10T19:30:00-10:00'],
  ['in an hour that is missing here', 'Europe/London', capeTown, '2026-03-29', 1.5, '2026-03-29T01:30:00+02:00'],
  ['just after that hour', 'Europe/London', capeTown, '2026-03-29', 2.5, '2026-03-29T02:30:00+02:00'],
  ['before a change there', 'Africa/Johannesburg', london, '2026-03-29', 0.5, '2026-03-29T00:30:00+00:00'],
  ['after it', 'Africa/Johannesburg', london, '2026-03-29', 2.25, '2026-03-29T02:15:00+01:00'],
  ['in the missing hour there', 'Africa/Johannesburg', london, '2026-03-29', 1.5, '2026-03-29T02:30:00+01:00'],
  ['in an hour that comes twice there', 'Africa/Johannesburg', london, '2026-10-25', 1.5, '2026-10-25T01:30:00+01:00'],
  ['after that one', 'Africa/Johannesburg', london, '2026-10-25', 2.5, '2026-10-25T02:30:00+00:00'],
  ['in the missing hour here', 'Europe/London', {}, '2026-03-29', 1.5, '2026-03-29T02:30:00+01:00'],
])('%s: in %s', (_, phone, place, date, hours, shown) => {
  vi.stubEnv('TZ', phone);
  const moment = momentAt(place, date, hours * 60);
  expect(moment).toEqual(new Date(shown));
  expect(clockAt(place, moment).format('YYYY-MM-DDTHH:mm:ssZ')).toBe(shown);
});

it.each(['2026-03-29', '2026-10-25', '2026-05-17'])('the night before %s lasts until six on the wall', (date) => {
  const days = [359, 360].map((minutes) => dayOf(momentAt(london, date, minutes), london));
  expect(days).toEqual([dateAt(london, Date.parse(date) - 12 * 3600_000), date]);
});

it('tells of what is no moment, rather than failing', () => expect(dateAt(capeTown, NaN)).toBe('Invalid Date'));
