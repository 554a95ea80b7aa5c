/*
 * Checks searchIn with one row for each kind of city: its title in the test's name, the city, and
 * the four filters expected.
 */
import { searchIn } from './city-search';

const location = { lat: -33.9, lon: 18.4 };
const nowhere = { area: null, location: null };

// The radius depends on the areas: a filled list gives null for a city and 5 for an area, an empty
// list gives 10, and no list at all gives 2.
it.each([
  [
    'the surroundings',
    { title: 'around me', displayTitle: 'Durban', location },
    { city: null, area: null, location, km: 3 },
  ],
  [
    'a city with areas',
    { title: 'Cape Town', areas: [{ title: 'Gardens' }], location },
    { city: 'Cape Town', ...nowhere, km: null },
  ],
  ['a city without areas', { title: 'Durban', areas: [], location }, { city: 'Durban', ...nowhere, km: 10 }],
  [
    'an area with areas of its own',
    { title: 'Gardens', parentCity: 'Cape Town', areas: [{ title: 'Kloof Street' }], location },
    { city: 'Cape Town', area: null, location, km: 5 },
  ],
  [
    'an area inside another',
    { title: 'Kloof Street', parentCity: 'Cape Town', parentArea: 'Gardens', location },
    { city: 'Cape Town', area: 'Kloof Street', location, km: 2 },
  ],
  [
    'a place from the web',
    { title: 'Table Mountain', isFromGoogle: true, location },
    { city: null, area: null, location, km: 1 },
  ],
] as const)('searches in %s', (_, city, where) => {
  // toEqual tells null from undefined, so a filter that doesn't apply has to be null itself.
  expect(searchIn(city as Parameters<typeof searchIn>[0])).toEqual(where);
});
