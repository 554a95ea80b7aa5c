/*
 * Checks which query a badge's title leads to. "Brunch" is both a category and a subcategory of
 * "Drinks", which shows that categories win, while "Live Music" belongs to events and gives an
 * empty query.
 */
import { badgeSearch } from './badge-search';

const categories = [
  { title: 'Live Music', type: 'EVENT' },
  { title: 'Drinks', type: 'ENTITY', subCategories: [{ title: 'Cocktail Bars' }, { title: 'Brunch' }] },
  { title: 'Brunch', type: 'ENTITY_ADMIN' },
];

it.each([
  ['Drinks', 'its category', { category: 'Drinks' }],
  ['Brunch', 'the category rather than the subcategory', { category: 'Brunch' }],
  ['Cocktail Bars', 'its subcategory', { subCategory: 'Cocktail Bars' }],
  ['Live Music', 'no category, since it is one of events', {}],
])('the badge %j searches for %s', (title, _, search) => {
  expect(badgeSearch(title, categories)).toEqual(search);
});
