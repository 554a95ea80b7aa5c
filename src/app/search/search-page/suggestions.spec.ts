/*
 * Checks which cities, areas, categories and cuisines are suggested for a typed text, and in which
 * order. The two cities and their areas serve both the nearby list and the search by term.
 */
import type { City } from 'app/api/models/city';
import { areasOf } from 'app/location/city-areas';
import { citiesNearby, findCategories, findCities, findCuisines } from './suggestions';

const cities: City[] = [
  { title: 'London', country: 'United Kingdom', location: { lat: 51.5, lon: -0.1 } },
  {
    title: 'Cape Town',
    country: 'South Africa',
    location: { lat: -33.9, lon: 18.4 },
    config: { events: true },
    areas: [
      { title: 'City Bowl', parentCity: 'Cape Town' },
      { title: 'Bree Street', parentCity: 'Cape Town', parentArea: 'City Bowl' },
    ],
  },
];
/**
 * Areas are passed to `findCities` separately, although the cities contain them too.
 */
const areas = cities.flatMap(areasOf);
const titles = (records: { title?: string | null }[]) => records.map(({ title }) => title);

it('offers the nearest cities, at most 20', () => {
  expect(titles(citiesNearby(cities, { lat: -34, lon: 18 }))).toEqual(['Cape Town', 'London']);
  // Without a position, the cities keep their given order.
  expect(titles(citiesNearby(cities))).toEqual(['London', 'Cape Town']);
  expect(citiesNearby(Array.from({ length: 30 }, () => cities[0]))).toHaveLength(20);
});

// "bowl" finds Bree Street through its larger area, and "cape towns" finds Cape Town through the
// singular. "london's" has no other form and becomes "londons", which no name contains.
it.each([
  ['LON', ['London']],
  ['bree', ['Bree Street', 'Cape Town']],
  ['bowl', ['City Bowl', 'Cape Town', 'Bree Street']],
  ['africa', ['Cape Town']],
  ['cape towns', ['Cape Town', 'City Bowl', 'Bree Street']],
  ["london's", []],
  ['&', []],
  // `events` is the name of a field in the cities' records. The search must only look at the values.
  ['events', []],
])('finds places for %s', (term, found) => {
  expect(titles(findCities(cities, areas, term))).toEqual(found);
});

it('finds a category by its title and sub-categories, but not by the cities in which its venues are counted', () => {
  const categoryCityCount = { London: { count: 3 } };
  const categories = [
    { title: 'Drinks', subCategories: [{ title: 'Wine Bars' }], categoryCityCount },
    { title: 'Food & Wine' },
  ];
  // "wine bar" is part of "Wine Bars", and "DRI" needs no whole word. "foods and wines" loses its
  // "and", then matches "food wine" in the singular.
  expect(
    ['wine bar', 'DRI', 'london', 'foods and wines'].map((term) => titles(findCategories(categories, term))),
  ).toEqual([['Drinks'], ['Drinks'], [], ['Food & Wine']]);
});

it('finds cuisines in any letter case', () => {
  // The letters may stand anywhere in a name, and the results keep the order of the cuisine list.
  expect(findCuisines('ese')).toEqual(['Lebanese', 'Chinese', 'Japanese']);
  expect(findCuisines('SUSHI')).toEqual(['Sushi']);
});
