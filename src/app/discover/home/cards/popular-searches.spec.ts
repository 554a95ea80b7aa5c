import type { ActiveCity } from 'app/location/city.model';
import { popularSearches } from './popular-searches';

const location = { lat: 51.5, lon: -0.1 };

it.each<[ActiveCity | null, boolean, string]>([
  [{ title: 'London' }, true, 'share random between-friends day-plan venue-criteria'],
  [{ title: 'Soho', parentCity: 'London' }, true, 'share random between-friends day-plan venue-criteria'],
  [
    { title: 'around me', location, nearestCity: 'London' },
    true,
    'share random between-friends day-plan venue-criteria',
  ],
  [{ title: 'around me', location, nearestCity: 'Cape Town' }, true, 'share random day-plan venue-criteria'],
  [null, true, 'share random day-plan venue-criteria'],
  [{ title: 'London' }, false, 'random between-friends day-plan'],
])('offers in %j, with all modals: %s, the searches %j', (city, hasModals, offered) => {
  const searches = popularSearches(city, () => hasModals);
  expect(searches.map(({ keyword }) => keyword).join(' ')).toBe(offered);
});
