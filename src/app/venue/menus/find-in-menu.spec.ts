import { findInMenu } from './find-in-menu';

const sections = [
  { title: 'Mains', items: [{ title: 'Line fish', description: 'Brown butter' }, { title: 'Pie' }] },
  { title: 'Sweet', items: [{ title: 'Butter cake', price: 70 }] },
  { title: 'Specials', items: null },
];

it.each([
  [null, ['Mains: Line fish, Pie', 'Sweet: Butter cake', 'Specials: ']],
  [' ', ['Mains: Line fish, Pie', 'Sweet: Butter cake', 'Specials: ']],
  ['butter', ['Mains: Line fish', 'Sweet: Butter cake']],
  ['BUTTER fish ', ['Mains: Line fish']],
  ['price', []],
])('finds for %j: %j', (term, found) => {
  const texts = findInMenu(sections, term).map(
    ({ title, items }) => `${title}: ${(items ?? []).map((item) => item.title).join(', ')}`,
  );
  expect(texts).toEqual(found);
});
