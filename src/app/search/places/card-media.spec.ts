/*
 * Checks that a card shows finished videos before pictures, and that the default picture comes
 * with the folder `categories` instead of `entities`.
 */
import { cardMedia } from './card-media';

const ready = { key: 'evening', state: 'COMPLETED' };
/**
 * Comes first in the list below, yet must be missing from the result.
 */
const processing = { key: 'harbour', state: 'PROCESSING' };

it.each([
  {
    name: 'the finished videos before the images',
    images: ['a.jpg', 'b.jpg'],
    cardVideos: [processing, ready],
    type: 'entities',
    items: [ready, 'a.jpg', 'b.jpg'],
  },
  {
    name: 'a default picture without images',
    images: [],
    cardVideos: null,
    type: 'categories',
    items: ['Dezodidavezed-1620934984927.jpeg'],
  },
])('shows $name', ({ images, cardVideos, type, items }) => {
  expect(cardMedia({ images, cardVideos })).toEqual({ type, items });
});
