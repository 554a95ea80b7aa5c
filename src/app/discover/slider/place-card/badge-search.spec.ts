import { badgeSearch } from './badge-search';

const categories = [
  { title: 'Live Music', type: 'EVENT' },
  { title: 'Drinks', type: 'ENTITY', subCategories: [{ title: 'Cocktail Bars' }, { title: 'Brunch' }] },
  { title: 'Brunch', type: 'ENTITY_ADMIN' },
];

it.each([
  ['Drinks', { category: 'Drinks' }],
  ['Brunch', { category: 'Brunch' }],
  ['Cocktail Bars', { subCategory: 'Cocktail Bars' }],
  ['Live Music', {}],
])('the badge %j searches for %j', (title, search) => {
  expect(badgeSearch(title, categories)).toEqual(search);
});
