/*
 * Builds the labels of filter options and fails on those that still begin with the prefix of their
 * key, FILTER.
 */
import { cuisines } from '../cuisines';
import { dietryOptions, orders, prices, translated, vibes } from './filter-options';

it.each([
  ['VALUES', [...cuisines, ...dietryOptions, ...vibes]],
  ['PRICES', prices],
  ['ORDERS', orders],
])('every option in %s has a translation', (table, values) => {
  expect(translated(values, table).filter(({ label }) => label.startsWith('FILTER'))).toEqual([]);
});
