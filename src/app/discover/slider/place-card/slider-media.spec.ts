import { defaultPicture } from 'app/search/places/card-media';
import { sliderMedia } from './slider-media';

const video = (key: string, state = 'COMPLETED') => ({ key, state });
const evening = video('evening');
const terrace = video('terrace');

it.each([
  { fills: 'two pictures', place: { images: ['a.jpg', 'b.jpg', 'c.jpg'] }, items: ['a.jpg', 'b.jpg'] },
  { fills: 'its only picture', place: { images: ['a.jpg'], cardVideos: [] }, items: ['a.jpg'] },
  {
    fills: 'the video of its page with a still',
    place: { images: ['a.jpg', 'b.jpg'], videoData: [video('1-entitycard'), evening], cardVideos: [terrace] },
    items: [evening, 'a.jpg'],
  },
  {
    fills: 'no video while the first of its page is not ready',
    place: { images: ['a.jpg'], videoData: [video('evening', 'PROCESSING'), terrace], cardVideos: [terrace] },
    items: ['a.jpg'],
  },
  {
    fills: 'the first finished video of its card',
    place: { images: ['a.jpg'], videoData: [], cardVideos: [video('evening', 'PROCESSING'), terrace] },
    items: [terrace, 'a.jpg'],
  },
  {
    fills: 'a video with the picture that stands for all',
    place: { images: [], cardVideos: [terrace] },
    items: [terrace, defaultPicture],
  },
])('fills a slide with $fills', ({ place, items }) => {
  expect(sliderMedia(place).items).toEqual(items);
});
