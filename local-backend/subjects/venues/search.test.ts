/*
 * Checks the venue search without a store or server, as tables of cases. The first test calls
 * `fitsDay` directly, and the second runs `searchPlaces` over four small venues with hand-made
 * categories and rewards.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { fitsDay, searchPlaces, type PlacesFilter } from './search.ts';

test('finds venues by opening hours, including those after midnight, but never on closed days', () => {
  // "Open now" at 20:00 is asked as "closes between 20 and 24". A bar open from 17 to 2 fits,
  // since its closing time also counts as 24 here.
  const openNow = { day: 'friday', gte: 20, lte: 24, type: 'close' };
  // This range does not end at 24, so closing times after midnight keep their own value: 2 fits,
  // but midnight, read as 0 or 24, does not.
  const openLate = { day: 'friday', gte: 1, lte: 6, type: 'close' };
  const opensToday = { day: 'friday', gte: 0, lte: 24, type: 'open' };
  // The three booleans are the expected results for `openNow`, `openLate` and `opensToday`, in
  // this order.
  const cases: [string, object | null, boolean, boolean, boolean][] = [
    ['until ten', { open: 9, close: 22 }, true, false, true],
    ['until five', { open: 9, close: 17 }, false, false, true],
    ['until midnight', { open: 17, close: 0 }, true, false, true],
    ['until two', { open: 17, close: 2 }, true, true, true],
    ['from midnight', { open: 0, close: 5 }, false, true, true],
    ['all day', { fullDay: true }, true, true, true],
    ['closed', { open: 9, close: 22, closed: true }, false, false, false],
    ['closed all day', { fullDay: true, closed: true }, false, false, false],
    ['unknown', null, false, false, false],
  ];
  for (const [name, hours, now, late, today] of cases) {
    const found = [openNow, openLate, opensToday].map((filter) => fitsDay(hours as never, filter));
    assert.deepEqual(found, [now, late, today], name);
  }
});

test('finds venues by location and features, and sorts them by distance', () => {
  const venue = (id: string, more: object) => ({ id, status: 'ACTIVE', categories: [], score: 1, ...more });
  // The third venue has no location and the last is not active, so no case may find 'gone'.
  const venues = [
    venue('wine', {
      categories: ['Drinks', 'Wine Bars'],
      city: 'Cape Town',
      location: { lat: -33.9, lon: 18.4 },
      price: 2,
    }),
    venue('gin', {
      categories: ['Drinks', 'Gin Bars'],
      city: 'Cape Town',
      location: { lat: -33.95, lon: 18.4 },
      score: 5,
    }),
    venue('sushi', { categories: ['Restaurants', 'Sushi'], city: 'London', outdoorArea: true, score: 3 }),
    venue('gone', { categories: ['Drinks'], city: 'Cape Town', status: 'DELETED' }),
  ];
  const categories = new Map([
    ['Drinks', ['Wine Bars', 'Gin Bars']],
    ['Restaurants', ['Sushi']],
  ]);
  const here = { lat: -33.9, lon: 18.4 };
  // With no sort given, the highest score comes first. A main category alone finds all its venues,
  // but a chosen subcategory narrows it, without affecting other main categories. The two bars are
  // 0.05 degrees of latitude apart, about 5.6 km, so 2 km finds one and 6 km both.
  const cases: [PlacesFilter, string[]][] = [
    [{}, ['gin', 'sushi', 'wine']],
    [{ city: '', area: null, categories: [], tags: [], outdoorArea: false, km: 5 }, ['gin', 'sushi', 'wine']],
    [{ categories: ['Drinks'] }, ['gin', 'wine']],
    [{ categories: ['Drinks', 'Wine Bars'] }, ['wine']],
    [{ categories: ['Drinks', 'Wine Bars', 'Gin Bars'] }, ['gin', 'wine']],
    [{ categories: ['Restaurants', 'Drinks', 'Wine Bars'] }, ['sushi', 'wine']],
    [{ categories: ['Gin Bars'] }, ['gin']],
    [{ location: here, km: 2 }, ['wine']],
    [{ location: here, km: 6 }, ['gin', 'wine']],
    [{ city: 'London', outdoorArea: true }, ['sushi']],
    [{ price: '2' }, ['wine']],
    [{ rewardVenue: true }, ['sushi']],
  ];
  const surroundings = { categories, hasReward: ({ id }: { id: string }) => id === 'sushi' };
  for (const [filter, ids] of cases) {
    const found = searchPlaces(venues, filter, null, surroundings);
    assert.deepEqual(
      found.map(({ id }) => id),
      ids,
      JSON.stringify(filter),
    );
  }
  // Without `km`, the location only sorts and excludes nothing, so 'sushi' is still found.
  const nearest = searchPlaces(venues, { location: here }, { field: 'location', direction: 'asc' }, surroundings);
  assert.deepEqual(
    nearest.map(({ id }) => id),
    ['wine', 'gin', 'sushi'],
    'a venue without a place comes last',
  );
});
