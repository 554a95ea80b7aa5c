/*
 * Checks the order of reloaded rows, with each letter standing for one row's id.
 */
import { keepRows } from './keep-rows';

const rows = (ids: string) => [...ids].map((id) => ({ id }));

// With "abcd" shown and "xdyb" found, b and d stay second and fourth, while x and y fill the gaps
// in the order found.
it.each([
  { what: 'another order', shown: 'abcd', found: 'dbca', becomes: 'abcd' },
  { what: 'new rows', shown: 'abcd', found: 'xdyb', becomes: 'xbyd' },
  { what: 'more rows', shown: 'ab', found: 'xbya', becomes: 'abxy' },
  { what: 'fewer rows', shown: 'abcd', found: 'dcb', becomes: 'dbc' },
  { what: 'the first rows', shown: '', found: 'ba', becomes: 'ba' },
  { what: 'an empty result', shown: 'ab', found: '', becomes: '' },
])('keepRows keeps the shown rows in place for $what', ({ shown, found, becomes }) => {
  expect(keepRows(rows(shown), rows(found))).toEqual(rows(becomes));
});
