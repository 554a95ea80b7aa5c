/*
 * Checks the filter and the sort order that `topicVenueSearch` builds from a topic and the active
 * city. A named city or area is searched by score or by the topic's own order, and a position by
 * distance.
 */
import type { ActiveCity } from 'app/location/city.model';
import type { Topic } from './topic';
import { topicVenueSearch } from './topic-venue-search';

const location = { lat: -33.9, lon: 18.4 };
/**
 * The price of 0 must reach the filter as a real value. The order by price applies in a city, but
 * gives way to distance around a position.
 */
const cheapDrinks: Topic = { category: 'Drinks', subCategory: 'Rooftops', price: 0, orderBy: 'price' };
const best = { field: 'score', direction: 'desc' };
const nearest = { field: 'location', direction: 'asc' };

it.each<[string, Topic, ActiveCity, object, object]>([
  ['a city', {}, { title: 'Durban', location }, { city: 'Durban', area: null, location: null, km: null }, best],
  ['an area', {}, { title: 'Gardens', parentCity: 'Cape Town' }, { city: 'Cape Town', area: 'Gardens' }, best],
  [
    'a district with areas',
    {},
    { title: 'City Bowl', parentCity: 'Cape Town', areas: [{ title: 'Gardens' }] },
    { city: 'Cape Town', area: null },
    best,
  ],
  ['the user’s surroundings', cheapDrinks, { title: 'around me', location }, { city: null, location, km: 10 }, nearest],
  [
    'a place from a web search',
    {},
    { title: 'Table Mountain', isFromGoogle: true, location },
    { city: null, location },
    nearest,
  ],
  [
    'a category',
    cheapDrinks,
    { title: 'Durban' },
    { categories: ['Drinks', 'Rooftops'], price: 0, tags: [] },
    { field: 'price', direction: 'desc' },
  ],
  ['a tag', { tag: 'Date Night' }, { title: 'Durban' }, { categories: [], tags: ['Date Night'] }, best],
])('searches for a topic’s venue by %s', (_, topic, city, filter, sort) => {
  const search = topicVenueSearch(topic, city);
  // Only the listed fields are compared, so each row names just those that its kind of place
  // decides.
  expect(search.filter).toMatchObject(filter);
  expect(search.sort).toEqual(sort);
});
