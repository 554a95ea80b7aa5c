/*
 * Runs `categoriesInCity` on one small set of categories for several kinds of location, and
 * compares the titles that remain. The numbers sit around the limit of more than one venue, so the
 * same category passes in the city and fails in the area, or the reverse. Categories of events
 * have no counts here and must remain everywhere.
 */
import type { Categories } from 'app/api/models/categories';
import type { ActiveCity } from 'app/location/city.model';
import { categoriesInCity } from './categories-in-city';

const location = { lat: -34, lon: 18 };
const inCapeTown = (count: number, inGardens = 0) => ({
  'Cape Town': { count, areas: { Gardens: { count: inGardens } } },
});

/**
 * Drinks has 9 venues in the city but 1 in Gardens, and Coffee has 1 and 2, so exactly one of them
 * passes in each place. Gin Bars has 1 and drops out of Drinks.
 */
const categories: Categories[] = [
  {
    title: 'Drinks',
    type: 'ENTITY',
    categoryCityCount: inCapeTown(9, 1),
    subCategories: [
      { title: 'Rooftops', categoryCityCount: inCapeTown(2) },
      { title: 'Gin Bars', categoryCityCount: inCapeTown(1) },
    ],
  },
  { title: 'Coffee', type: 'ENTITY', categoryCityCount: inCapeTown(1, 2) },
  { title: 'Uncounted', type: 'ENTITY_ADMIN', categoryCityCount: null },
  { title: 'Comedy', type: 'EVENT', subCategories: [{ title: 'Improvised' }] },
];
const everything = ['Drinks: Rooftops, Gin Bars', 'Coffee', 'Uncounted', 'Comedy: Improvised'];

const shown = (city: ActiveCity | null) =>
  categoriesInCity(categories, city).map(({ title, subCategories }) =>
    subCategories ? `${title}: ${subCategories.map((subCategory) => subCategory.title).join(', ')}` : title,
  );

// City Bowl has no count of its own, so its sum is 0 + 2 for Coffee, which passes, and 0 + 1 for
// Drinks, which doesn't.
it.each<[string, ActiveCity | null, string[]]>([
  ['a city by its own venues', { title: 'Cape Town' }, ['Drinks: Rooftops', 'Comedy: Improvised']],
  ['an area by those of the area', { title: 'Gardens', parentCity: 'Cape Town' }, ['Coffee', 'Comedy: Improvised']],
  [
    'a district by those of its areas',
    { title: 'City Bowl', parentCity: 'Cape Town', areas: [{ title: 'Gardens' }] },
    ['Coffee', 'Comedy: Improvised'],
  ],
  [
    'the surroundings by those of the nearest city',
    { title: 'around me', location, nearestCity: 'Cape Town' },
    ['Drinks: Rooftops', 'Comedy: Improvised'],
  ],
  ['a city without venues', { title: 'Paarl' }, ['Comedy: Improvised']],
  ['surroundings without a city', { title: 'around me', location }, everything],
  ['Dubai', { title: 'Dubai' }, everything],
  ['the surroundings in Dubai', { title: 'around me', location, nearestCity: 'Dubai' }, everything],
  ['an area of Dubai', { title: 'Marina', parentCity: 'Dubai' }, everything],
  ['no city yet', null, everything],
])('chooses the categories of %s', (_, city, titles) => {
  expect(shown(city)).toEqual(titles);
});
