/*
 * Checks how the URL queries that open the places tab become a search, and when they start a new
 * one. Queries are parsed by `placesTabParams`, as in the page, and then applied by
 * `searchByParams` or compared by `isNewSearch`. Most rows hold several queries, since the result
 * depends on the query before as well as on the current one.
 */
import { convertToParamMap } from '@angular/router';
import { type PlaceSearch, searchedInputs } from 'app/search/places/place-search.model';
import { isNewSearch, placesTabParams, searchByParams } from './places-tab-params';

type Query = Record<string, string>;

/**
 * The radius of 5 km and the city are starting values that rows below expect to find again: a
 * midpoint takes over the radius, and an invalid point leaves Durban in place.
 */
const unfiltered: PlaceSearch = { filters: { city: 'Durban', location: null, km: 5 }, sort: null };

/** The search after the places tab was opened with each of these URL queries in turn. */
function searchAfter(...queries: Query[]): PlaceSearch {
  const params = queries.map((query) => placesTabParams(convertToParamMap(query)));
  // Each step gets the search so far and the parameters just before its own. For the first query,
  // `params[-1]` is undefined, so `searchByParams` falls back to its default of no earlier
  // parameters.
  return params.reduce((search, next, position) => searchByParams(search, next, params[position - 1]), unfiltered);
}

describe('query parameters of the places tab', () => {
  // The clock stands still at a fixed local time, so that no result depends on when the tests run.
  beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-15T20:40') }));
  afterEach(() => vi.useRealTimers());

  // For the same price twice, the first query sets '2'. The second finds '2' both in the
  // parameters before and in the search, and so resets the price to null.
  it.each<[string, Query[], object]>([
    ['a category', [{ category: 'Drinks' }], { categories: ['Drinks'], subCategories: [] }],
    ['a sub-category', [{ subCategory: 'Rooftops' }], { categories: [], subCategories: ['Rooftops'] }],
    [
      'a cuisine, which stays if the next address names no kind of place',
      [{ category: 'Restaurants', cuisine: 'Sushi' }, { price: '2' }],
      { categories: [], cuisine: 'Sushi', price: '2' },
    ],
    [
      'restaurants of every cuisine again',
      [
        { category: 'Restaurants', cuisine: 'Sushi' },
        { category: 'Restaurants', price: '2' },
      ],
      { categories: ['Restaurants'], cuisine: undefined, price: '2' },
    ],
    [
      'a new category without the cuisine before',
      [{ category: 'Restaurants', cuisine: 'Sushi' }, { category: 'Coffee' }],
      { categories: ['Coffee'], cuisine: undefined },
    ],
    [
      'a sub-category without the cuisine before',
      [{ category: 'Restaurants', cuisine: 'Sushi' }, { subCategory: 'Rooftops' }],
      { categories: [], subCategories: ['Rooftops'], cuisine: undefined },
    ],
    [
      'a tag in place of all other filters',
      [
        { category: 'Drinks', cuisine: 'Thai', openNow: 'true' },
        { tag: 'sunset', category: 'Drinks', cuisine: 'Thai' },
      ],
      { tags: ['sunset'], categories: [], cuisine: null, openNow: null },
    ],
    ['all sub-categories again', [{ subCategory: 'Rooftops' }, {}], { subCategories: [] }],
    ['places without the tag again', [{ tag: 'sunset' }, {}], { tags: [] }],
    ['any price after the same price twice', [{ price: '2' }, { price: '2', category: 'Drinks' }], { price: null }],
    ['outdoor places', [{ outdoorArea: 'true' }], { outdoorArea: true }],
    ['all places after outdoor ones', [{ outdoorArea: 'true' }, { price: '1' }], { outdoorArea: false }],
    ['open places', [{ openNow: 'true' }], { openNow: true }],
    ['all places after open ones twice', [{ openNow: 'true' }, { openNow: 'true', price: '1' }], { openNow: false }],
    [
      'the midpoint between friends',
      [{ lat: '-33.9', lon: '18.4', city: 'Cape Town' }],
      { location: { lat: -33.9, lon: 18.4 }, city: 'Cape Town', km: 5 },
    ],
    [
      'the city if the point is invalid',
      [{ lat: '-33.9', lon: 'east', city: 'Cape Town' }],
      { location: null, city: 'Durban' },
    ],
    ['the city after a point', [{ lat: '-33.9', lon: '18.4' }, {}], { location: null, city: 'Durban' }],
  ])('ask for %s', (_, queries, filters) => {
    // A point from the URL is kept in `around`, not in the filters, so the expected location, city
    // and radius are read through `searchedInputs`. Only the fields named in a row are compared.
    expect(searchedInputs(searchAfter(...queries))).toMatchObject(filters);
  });

  // No earlier parameters are passed here, so equal values come from the user's choice and not
  // from a repeated URL, and the toggles must not remove them.
  it('keep the price, order and "open now" that the user has chosen in the tab', () => {
    const chosen: PlaceSearch = { filters: { price: '2', openNow: true }, sort: { field: 'price', direction: 'asc' } };
    expect(searchByParams(chosen, { price: '2', openNow: 'true', orderBy: 'price' })).toMatchObject(chosen);
  });

  // The name 'constructor' exists on every plain object by inheritance, so this row fails if sort
  // fields are looked up with `in` instead of `Object.hasOwn`. The point at 0, 0 must count as a
  // point although both numbers are falsy.
  it.each<[string, Query[], object | null]>([
    ["don't sort without an order", [{}], null],
    ['sort by price, cheapest first', [{ orderBy: 'price' }], { field: 'price', direction: 'asc' }],
    ['sort by rating, best first', [{ orderBy: 'reviewRating' }], { field: 'reviewRating', direction: 'desc' }],
    ["don't sort after the same order twice", [{ orderBy: 'price' }, { orderBy: 'price', category: 'Drinks' }], null],
    ['ignore an unknown order', [{ orderBy: 'constructor' }], null],
    [
      'sort by distance around a point, even if another order is given',
      [{ orderBy: 'price', lat: '0', lon: '0' }],
      { field: 'location', direction: 'asc' },
    ],
  ])('%s', (_, queries, sort) => expect(searchAfter(...queries).sort).toEqual(sort));

  // An undefined query before means a first visit, while `{}` means an earlier visit without
  // parameters.
  it.each<[string, Query | undefined, Query, boolean]>([
    ['start a new search on the first visit', undefined, {}, true],
    ['start a new search on the first visit, even with "skipReload"', undefined, { skipReload: 'true' }, true],
    ['start no new search with "skipReload"', {}, { skipReload: 'true', price: '1' }, false],
    ['start no new search for the map', { price: '1' }, { price: '1', openMap: 'true', preloadVenues: 'true' }, false],
    ['start a new search for another price', { price: '1' }, { price: '2' }, true],
    ['start a new search without the price', { price: '1' }, {}, true],
    ['start no new search for an empty price', {}, { price: '' }, false],
    ['start a new search for another cuisine', { cuisine: 'Thai' }, { cuisine: 'Greek' }, true],
    ['start no new search if only the cuisine is missing', { cuisine: 'Thai' }, {}, false],
    [
      'start a new search for restaurants of every cuisine',
      { category: 'Restaurants', cuisine: 'Thai' },
      { category: 'Restaurants' },
      true,
    ],
  ])('%s', (_, before, after, expected) => {
    const read = (query: Query) => placesTabParams(convertToParamMap(query));
    // The `&&` passes undefined on unparsed, because a parsed empty query would no longer look
    // like a first visit.
    expect(isNewSearch(read(after), before && read(before))).toBe(expected);
  });
});
