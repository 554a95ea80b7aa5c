import { convertToParamMap } from '@angular/router';
import { placesTabParams, searchByParams } from 'app/places/list/places-tab-params';
import { everything } from 'app/search/places/place-search.model';
import type { Topic } from '../data/topic';
import { isSearched, searchForTopic } from './slider-topic';

const topics: Partial<Topic>[] = [
  { category: 'Drinks', subCategory: 'Rooftops' },
  { category: 'Drinks' },
  { category: 'Restaurants', price: 0 },
  { category: 'Restaurants', price: 1, orderBy: 'price' },
  { tag: 'Date Night', category: 'Restaurants' },
  { orderBy: 'createdAt' },
  { orderBy: 'score', category: 'Coffee' },
];

it.each(topics)('recognises the search for %j, chosen by its title or by the address', (topic) => {
  const { category, subCategory, price, tag, orderBy } = topic;
  const given = Object.entries({ category, subCategory, price, tag, orderBy }).filter(([, value]) => value != null);
  const params = placesTabParams(
    convertToParamMap(Object.fromEntries(given.map(([name, value]) => [name, `${value}`]))),
  );

  for (const search of [searchForTopic(everything, topic as Topic), searchByParams(everything, params)]) {
    expect(topics.filter((other) => isSearched(other as Topic, search))).toEqual([topic]);
  }
  expect(isSearched(topic as Topic, everything)).toBe(false);
});
