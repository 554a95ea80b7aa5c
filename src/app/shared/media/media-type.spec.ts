import { mediaType } from './media-type';

it.each([
  ['bar.jpg', 'IMAGE'],
  ['clip.mov', 'VIDEO'],
  ['clip.MOV', 'IMAGE'],
  ['entities/video-headers/bar', 'VIDEO'],
  [{ key: 'bar' }, 'VIDEO'],
])('takes %j for %s', (media, type) => {
  expect(mediaType(media)).toBe(type);
});
