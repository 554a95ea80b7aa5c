/*
 * Runs findInMenu on one small menu and writes each returned section as a line of text, so that a
 * row shows both the sections and the items that are left.
 */
import { findInMenu } from './find-in-menu';

const sections = [
  { title: 'Mains', items: [{ title: 'Line fish', description: 'Brown butter' }, { title: 'Pie' }] },
  { title: 'Sweet', items: [{ title: 'Gran’s crème brûlée', description: 'Butter cake', price: 70 }] },
  { title: 'Specials', items: null },
];

// Specials has no items: it stays without a term and drops out with one. The price of 70 isn't
// searched, so "price" finds nothing.
it.each([
  [null, ['Mains: Line fish, Pie', 'Sweet: Gran’s crème brûlée', 'Specials: ']],
  [' ', ['Mains: Line fish, Pie', 'Sweet: Gran’s crème brûlée', 'Specials: ']],
  ['butter', ['Mains: Line fish', 'Sweet: Gran’s crème brûlée']],
  ['BUTTER fish ', ['Mains: Line fish']],
  ["gran's creme", ['Sweet: Gran’s crème brûlée']],
  ['price', []],
])('finds for the search term %j: %j', (term, found) => {
  const texts = findInMenu(sections, term).map(
    ({ title, items }) => `${title}: ${(items ?? []).map((item) => item.title).join(', ')}`,
  );
  expect(texts).toEqual(found);
});
