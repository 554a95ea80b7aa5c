import type { ActiveCity } from 'app/location/city.model';
import { popularSearches } from './popular-searches';

const location = { lat: 51.5, lon: -0.1 };

it.each<[ActiveCity | null, string]>([
  [{ title: 'London' }, 'share random between-friends day-plan venue-criteria'],
  [{ title: 'Soho', parentCity: 'London' }, 'share random between-friends day-plan venue-criteria'],
  [{ title: 'around me', location, nearestCity: 'London' }, 'share random between-friends day-plan venue-criteria'],
  [{ title: 'around me', location, nearestCity: 'Cape Town' }, 'share random day-plan venue-criteria'],
  [null, 'share random day-plan venue-criteria'],
])('in %j, offers the searches %j', (city, offered) => {
  expect(
    popularSearches(city)
      .map(({ keyword }) => keyword)
      .join(' '),
  ).toBe(offered);
});
