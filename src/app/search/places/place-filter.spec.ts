/*
 * Checks the backend filter that `placeFilter` builds: an area nulls the point, and chosen
 * sub-categories are appended to the categories.
 */
import { placeFilter } from './place-filter';

const here = { lat: -33.9, lon: 18.4 };

it.each([
  ['a city', { city: 'Cape Town' }, { city: 'Cape Town' }],
  ['the surroundings', { city: 'around me', location: here, km: 3 }, { city: null, location: here, km: 3 }],
  [
    'an area, without a point to search around',
    { area: 'Gardens', location: here },
    { area: 'Gardens', location: null },
  ],
  ['a sub-category', { categories: ['Bars'], subCategories: ['Rooftop'] }, { categories: ['Bars', 'Rooftop'] }],
  ['a sub-category alone', { categories: [], subCategories: ['Rooftop'] }, { categories: ['Rooftop'] }],
  ['all categories', { categories: [], subCategories: [] }, { categories: [] }],
])('searches in %s', (_, inputs, filter) => {
  // The round trip through JSON drops undefined keys but keeps null ones, so `city: null` stays
  // distinct from no city at all.
  const sent = JSON.parse(JSON.stringify(placeFilter(inputs))) as object;
  expect(sent).toEqual({ accessToZelkTrovane: true, ...filter });
});
