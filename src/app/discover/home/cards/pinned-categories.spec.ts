/*
 * Checks which categories become tiles, and condenses each tile into a short string of its text,
 * picture width and file name.
 */
import type { Categories } from 'app/api/models/categories';
import { pinnedCategories } from './pinned-categories';

/**
 * `more` is spread last, so it can override the defaults, as `image: null` does.
 */
const pinned = (title: string, more?: Categories): Categories => ({
  title,
  image: `${title}.jpg`,
  pinToDiscover: true,
  ...more,
});
/**
 * Only the part after `/categories/` is compared, such as `320/Bars.jpg`. A tile without a picture
 * ends in the word undefined.
 */
const tiles = (categories: Categories[]) =>
  pinnedCategories(categories).map(({ text, picture }) => `${text} ${picture?.split('/categories/')[1]}`);

it.each<[string, Categories[], string[]]>([
  ['an even number of categories', [pinned('Bars'), pinned('Coffee')], ['Bars 320/Bars.jpg', 'Coffee 320/Coffee.jpg']],
  [
    'an odd number of categories, without those that aren’t pinned',
    [pinned('Bars'), pinned('Coffee'), { title: 'Clubs' }, pinned('Art')],
    ['Bars 320/Bars.jpg', 'Coffee 320/Coffee.jpg', 'Art 640/Art.jpg'],
  ],
  [
    'names and pictures made for the home tab',
    [
      pinned('Bars', { discoverTitle: 'Have a drink', showcaseImage: 'show.jpg' }),
      pinned('Instagrammable', { image: null }),
    ],
    ['Have a drink 320/show.jpg', 'Instagram Worthy undefined'],
  ],
])('shows %s', (_, categories, shown) => {
  expect(tiles(categories)).toEqual(shown);
});
