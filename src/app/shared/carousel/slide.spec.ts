import { type Slide, galleryPictures, stillPicture, toSlide, visibleSlides } from './slide';

/** Makes slides from file names: "a b.mp4 c" gives two pictures with a video between them. */
const slides = (names: string) => names.split(' ').filter(Boolean).map(toSlide);
const names = (list: Slide[]) => list.map((slide) => ('image' in slide ? slide.image : `${slide.key}.mp4`)).join(' ');

it.each([
  ['a.jpg', { image: 'a.jpg' }],
  ['remove.jpg', { image: 'remove.jpg' }],
  ['a.mp4', { key: 'a' }],
  [
    { image: 'a.jpg', type: 'events' },
    { image: 'a.jpg', type: 'events' },
  ],
  [{ image: 'a.webm', type: 'events' }, { key: 'a' }],
  [{ key: 'a' }, { key: 'a' }],
])('converts %j to a slide', (media, slide) => {
  expect(toSlide(media)).toEqual(slide);
});

it.each([
  ['a b c d e', undefined, '', 'a b c d e'],
  ['a b c d e', 4, '', 'a b c d'],
  ['a b c d e', 0, '', 'a b c d e'],
  ['a x y z', 2, 'a b', 'a b'],
  ['v.mp4 x', undefined, 'v.mp4 b', 'v.mp4 b'],
  ['x a b', 2, 'a b', 'x a'],
  ['', undefined, 'a b', 'a b'],
])('for the list %j, the limit %s and the previous slides %j, shows %j', (list, limit, before, shown) => {
  expect(names(visibleSlides(slides(list), limit, slides(before)))).toBe(shown);
});

it.each([
  ['a b c', false, 'a b c', 'b'],
  ['v.mp4 a b', true, 'a b', 'a'],
  ['v.mp4 w.mp4 a b', true, 'a b', 'a'],
  ['a v.mp4 w.mp4', false, 'a', 'a'],
  ['v.mp4', true, '', ''],
])('for %j (header video: %s), the gallery shows %j; %j is shown before a video', (list, videoLeads, opened, still) => {
  expect(names(galleryPictures(slides(list), videoLeads))).toBe(opened);
  expect(names([stillPicture(slides(list))].filter((slide) => !!slide))).toBe(still);
});
