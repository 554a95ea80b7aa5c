/*
 * Checks how query parameters change the search and when they start a new one. Both tables pass
 * plain objects through `read`, so the parameters are parsed as they are for the page.
 */
import { convertToParamMap } from '@angular/router';
import { unfiltered } from './event-search';
import { eventsTabParams, isNewSearch, searchByParams } from './events-tab-params';

type Query = Record<string, string>;
const read = (query: Query) => eventsTabParams(convertToParamMap(query));

it.each<[string, Query, object]>([
  ['a category', { category: 'Comedy' }, { categories: ['Comedy'], subCategories: [] }],
  ['a subcategory', { subCategory: 'Jazz' }, { categories: [], subCategories: ['Jazz'] }],
  ['no parameters', {}, { categories: [], subCategories: [] }],
  ['a position', { lat: '-33.9', lon: '18.4' }, { around: { lat: -33.9, lon: 18.4 } }],
  ['an invalid position', { lat: '-33.9', lon: 'east' }, { around: null }],
])('searches by the address parameters: %s', (_, query, expected) => {
  // The subcategory set here must vanish in every row that doesn't name it: parameters replace the
  // former categories instead of adding to them.
  const before = { ...unfiltered, subCategories: ['Open Mic'] };
  expect(searchByParams(before, read(query))).toMatchObject(expected);
});

it.each<[string, Query | undefined, Query, boolean]>([
  ['searches on the first visit, even with "skipReload"', undefined, { skipReload: 'true' }, true],
  ["doesn't search again for the same category", { category: 'Comedy' }, { category: 'Comedy' }, false],
  ['searches again for another order', {}, { orderBy: 'score' }, true],
  [`doesn't search again with "skipReload"`, {}, { skipReload: 'true', category: 'Comedy' }, false],
])('%s', (_, before, after, expected) => {
  // An undefined `before` must stay undefined, as it stands for the first visit; `read({})` would
  // count as an earlier one.
  expect(isNewSearch(read(after), before && read(before))).toBe(expected);
});
