/*
 * Checks with tables of cases how a media list becomes slides, which of them are shown, and which
 * pictures serve the gallery and stand in for a video. Most cases write slides as file names
 * separated by spaces; the helpers convert such a string to slides and the result back to a
 * string, so that input and expectation read alike.
 */
import { type Slide, galleryPictures, stillPicture, toSlide, visibleSlides } from './slide';

/** Makes slides from file names: "a b.mp4 c" gives two pictures with a video between them. */
const slides = (names: string) => names.split(' ').filter(Boolean).map(toSlide);
/**
 * A video's slide keeps only its key, so `.mp4` is added back here. A `.webm` name would come out
 * as `.mp4`.
 */
const names = (list: Slide[]) => list.map((slide) => ('image' in slide ? slide.image : `${slide.key}.mp4`)).join(' ');

it.each([
  ["a picture's file name", 'a.jpg', { image: 'a.jpg' }],
  [`a picture's file name that contains "mov"`, 'remove.jpg', { image: 'remove.jpg' }],
  ["a video's file name", 'a.mp4', { key: 'a' }],
  ['a picture', { image: 'a.jpg', type: 'events' }, { image: 'a.jpg', type: 'events' }],
  ['a video listed as a picture', { image: 'a.webm', type: 'events' }, { key: 'a' }],
  ['a video', { key: 'a' }, { key: 'a' }],
])('converts %s to a slide', (_, media, slide) => {
  expect(toSlide(media)).toEqual(slide);
});

// The fourth case gives "a b", not "a x": both lists begin with "a", so the previous slides are
// returned before the limit is applied. A limit of 0 is falsy and therefore counts as no limit.
it.each([
  ['all slides without a limit', 'a b c d e', undefined, '', 'a b c d e'],
  ['the first slides, up to the limit', 'a b c d e', 4, '', 'a b c d'],
  ['all slides if the limit is 0', 'a b c d e', 0, '', 'a b c d e'],
  ['the previous slides if the new ones begin with the same picture', 'a x y z', 2, 'a b', 'a b'],
  ['the previous slides if the new ones begin with the same video', 'v.mp4 x', undefined, 'v.mp4 b', 'v.mp4 b'],
  ['the new slides if they begin with another picture', 'x a b', 2, 'a b', 'x a'],
  ['the previous slides if the list is empty', '', undefined, 'a b', 'a b'],
])('shows %s', (_, list, limit, before, shown) => {
  expect(names(visibleSlides(slides(list), limit, slides(before)))).toBe(shown);
});

// In the third case the gallery drops "v" as the header and "w" as a video. The second slide isn't
// a picture, so the still picture is the first one in the list, "a".
it.each([
  ['a b c', false, 'a b c', 'b'],
  ['v.mp4 a b', true, 'a b', 'a'],
  ['v.mp4 w.mp4 a b', true, 'a b', 'a'],
  ['a v.mp4 w.mp4', false, 'a', 'a'],
  ['v.mp4', true, '', ''],
])('for %j (header video: %s), the gallery shows %j; %j is shown before a video', (list, videoLeads, opened, still) => {
  expect(names(galleryPictures(slides(list), videoLeads))).toBe(opened);
  // A list without pictures gives undefined, which the filter removes, so that `names` returns an
  // empty string.
  expect(names([stillPicture(slides(list))].filter((slide) => !!slide))).toBe(still);
});
