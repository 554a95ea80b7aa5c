/*
 * Checks that file names count as videos by a case-sensitive part, and objects regardless.
 */
import { mediaType } from './media-type';

it.each([
  ['bar.jpg', 'IMAGE'],
  ['clip.mov', 'VIDEO'],
  ['clip.MOV', 'IMAGE'],
  ['entities/video-headers/bar', 'VIDEO'],
  [{ key: 'bar' }, 'VIDEO'],
])('detects the type of %j: %s', (media, type) => {
  expect(mediaType(media)).toBe(type);
});
