/*
 * Checks that a topic's search is recognised as that topic's and no other's, whether it was built
 * from the topic or from URL parameters. Each case is compared with the whole table, so a new case
 * is also tested against the existing ones.
 */
import { convertToParamMap } from '@angular/router';
import { placesTabParams, searchByParams } from 'app/places/list/places-tab-params';
import { everything } from 'app/search/places/place-search.model';
import type { Topic } from '../data/topic';
import { isSearched, searchForTopic } from './slider-topic';

const cases: [string, Partial<Topic>][] = [
  ['a subcategory', { category: 'Drinks', subCategory: 'Rooftops' }],
  ['a category', { category: 'Drinks' }],
  ['a category with the price 0', { category: 'Restaurants', price: 0 }],
  ['a category with the price 1, sorted by price', { category: 'Restaurants', price: 1, orderBy: 'price' }],
  ['a tag', { tag: 'Date Night', category: 'Restaurants' }],
  ['the newest venues', { orderBy: 'createdAt' }],
  ['a category, sorted by score', { orderBy: 'score', category: 'Coffee' }],
];
const topics = cases.map(([, topic]) => topic);

it.each(cases)('recognises the search for %s, chosen by its title or by the address', (_, topic) => {
  const { category, subCategory, price, tag, orderBy } = topic;
  // Keeps the price 0, which a test for truthiness would drop; it reaches the address as "0".
  const given = Object.entries({ category, subCategory, price, tag, orderBy }).filter(([, value]) => value != null);
  const params = placesTabParams(
    convertToParamMap(Object.fromEntries(given.map(([name, value]) => [name, `${value}`]))),
  );

  for (const search of [searchForTopic(everything, topic as Topic), searchByParams(everything, params)]) {
    expect(topics.filter((other) => isSearched(other as Topic, search))).toEqual([topic]);
  }
  // A topic must not match the search without filters, or its title would be selected along with
  // "Trending".
  expect(isSearched(topic as Topic, everything)).toBe(false);
});
