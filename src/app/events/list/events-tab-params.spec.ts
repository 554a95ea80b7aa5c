import { convertToParamMap } from '@angular/router';
import { unfiltered } from './event-search';
import { eventsTabParams, isNewSearch, searchByParams } from './events-tab-params';

type Query = Record<string, string>;
const read = (query: Query) => eventsTabParams(convertToParamMap(query));

it.each<[Query, object]>([
  [{ category: 'Comedy' }, { categories: ['Comedy'], subCategories: [] }],
  [{ subCategory: 'Jazz' }, { categories: [], subCategories: ['Jazz'] }],
  [{}, { categories: [], subCategories: [] }],
  [{ lat: '-33.9', lon: '18.4' }, { around: { lat: -33.9, lon: 18.4 } }],
  [{ lat: '-33.9', lon: 'east' }, { around: null }],
])('turns the address parameters %j into the search %j', (query, expected) => {
  const before = { ...unfiltered, subCategories: ['Open Mic'] };
  expect(searchByParams(before, read(query))).toMatchObject(expected);
});

it.each<[Query | undefined, Query, boolean]>([
  [undefined, { skipReload: 'true' }, true],
  [{ category: 'Comedy' }, { category: 'Comedy' }, false],
  [{}, { orderBy: 'score' }, true],
  [{}, { skipReload: 'true', category: 'Comedy' }, false],
])('after %j, %j is a new search: %s', (before, after, expected) => {
  expect(isNewSearch(read(after), before && read(before))).toBe(expected);
});
