/*
 * Checks which pictures and videos `headerMedia` picks for a venue. Each row holds a name, a venue
 * and the complete expected result, and one test body runs the rows with the same category lookup.
 */
import type { Entity } from 'app/api/models/entity';
import { headerMedia } from './header-media';

const ready = { key: 'evening', state: 'COMPLETED' };
/**
 * Placed first, it holds back the finished video after it; placed later, it is only left out
 * itself.
 */
const unfinished = { key: 'night', state: 'PROGRESSING' };
/**
 * Knows 'Culture' alone, so the category 'Odd' gets null and falls through to the default picture.
 */
const categoryImage = (title: string) => (title === 'Culture' ? 'gallery.jpg' : null);
const defaultPicture = 'Dezodidavezed-1620934984927.jpeg';

it.each<[string, Entity, object]>([
  ['its own pictures', { images: ['a', 'b'] }, { imagePrefixType: 'entities', pictures: ['a', 'b'], videos: [] }],
  [
    "its category's picture",
    { categories: ['Culture'] },
    { imagePrefixType: 'categories', pictures: ['gallery.jpg'], videos: [] },
  ],
  [
    'the default picture',
    { categories: ['Odd'] },
    { imagePrefixType: 'categories', pictures: [defaultPicture], videos: [] },
  ],
  [
    'finished videos, without the one for its card',
    { images: ['a'], videoData: [ready, { ...ready, key: 'evening-entitycard' }, unfinished] },
    { imagePrefixType: 'entities', pictures: ['a'], videos: [ready] },
  ],
  [
    'no videos until the first one is finished',
    { images: ['a'], videoData: [unfinished, ready] },
    { imagePrefixType: 'entities', pictures: ['a'], videos: [] },
  ],
])('a venue shows %s', (_, venue, media) => {
  expect(headerMedia(venue, categoryImage)).toEqual(media);
});
