/*
 * Turns the city of the last visit into saved form with visitedCity, then checks whether holdsIn
 * still accepts it for the city shown now.
 */
import type { ActiveCity } from './city.model';
import { holdsIn, visitedCity } from './visited-city';

/**
 * Puts the position `km` kilometres north of the equator, as a degree of latitude spans about
 * 111.3 km: 0.4 gives a latitude near 0.0036.
 */
const aroundMe = (km: number, nearestCity = 'Durban'): ActiveCity => ({
  title: 'around me',
  location: { lat: km / 111.3, lon: 0 },
  nearestCity,
});
const durban: ActiveCity = { title: 'Durban', location: { lat: 0, lon: 0 } };

it.each([
  { before: 'the same city', last: durban, now: { ...durban }, holds: true },
  { before: 'another city', last: durban, now: { title: 'Paarl' }, holds: false },
  { before: 'the same surroundings', last: aroundMe(0), now: aroundMe(0.4), holds: true },
  { before: 'surroundings further away', last: aroundMe(0), now: aroundMe(0.6), holds: false },
  { before: 'the nearest city of the surroundings', last: aroundMe(0), now: durban, holds: true },
  { before: 'the surroundings in place of a city', last: durban, now: aroundMe(0), holds: false },
])('holdsIn returns $holds if the app now shows $before', ({ last, now, holds }) => {
  // After the round trip through JSON, no `location` object is shared with `now`, so the places
  // have to match by value.
  const before = JSON.parse(JSON.stringify(visitedCity(last))) as ReturnType<typeof visitedCity>;
  expect(holdsIn(now, before)).toBe(holds);
});
