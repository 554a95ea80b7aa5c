/*
 * Compares the keywords offered for each city, joined with spaces, so their order is checked too.
 */
import type { ActiveCity } from 'app/location/city.model';
import { popularSearches } from './popular-searches';

/**
 * Both rows for a user near a city share this point, which shows that `nearestCity` decides and
 * not the coordinates.
 */
const location = { lat: 51.5, lon: -0.1 };

it.each<[string, ActiveCity | null, string]>([
  ['London', { title: 'London' }, 'share random between-friends day-plan venue-criteria'],
  ['part of London', { title: 'Soho', parentCity: 'London' }, 'share random between-friends day-plan venue-criteria'],
  [
    'a user near London',
    { title: 'around me', location, nearestCity: 'London' },
    'share random between-friends day-plan venue-criteria',
  ],
  [
    'a user near Cape Town',
    { title: 'around me', location, nearestCity: 'Cape Town' },
    'share random day-plan venue-criteria',
  ],
  ['an unknown city', null, 'share random day-plan venue-criteria'],
])('offers the search between friends only in London: %s', (_, city, offered) => {
  expect(
    popularSearches(city)
      .map(({ keyword }) => keyword)
      .join(' '),
  ).toBe(offered);
});
