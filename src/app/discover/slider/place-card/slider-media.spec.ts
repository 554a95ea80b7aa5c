/*
 * Checks which video and pictures fill a venue's slide, from its own media down to the default
 * picture. The cases without `video` expect it to be undefined, so an unexpected video fails them
 * too.
 */
import { defaultPicture } from 'app/search/places/card-media';
import { sliderMedia } from './slider-media';

const evening = { key: 'evening', state: 'COMPLETED' };
const terrace = { key: 'terrace', state: 'COMPLETED' };
const processing = { key: 'kitchen', state: 'PROCESSING' };
/**
 * "entitycard" in the key marks a version for small cards, which the slide passes over.
 */
const forCards = { key: '1-entitycard', state: 'COMPLETED' };

// Without a video, two of three pictures remain; with one, a single picture does. If the page's
// first video is still processing, neither the finished "evening" nor the card's "terrace" steps
// in. The card's videos are used only when the page has none, and there an unfinished one is
// skipped.
it.each([
  { fills: 'two pictures', place: { images: ['a.jpg', 'b.jpg', 'c.jpg'] }, pictures: ['a.jpg', 'b.jpg'] },
  {
    fills: 'the video of its page over one picture',
    place: { images: ['a.jpg', 'b.jpg'], videoData: [forCards, evening], cardVideos: [terrace] },
    video: evening,
    pictures: ['a.jpg'],
  },
  {
    fills: 'no video if the first one isn’t ready',
    place: { images: ['a.jpg'], videoData: [processing, evening], cardVideos: [terrace] },
    pictures: ['a.jpg'],
  },
  {
    fills: 'the first finished video of its card',
    place: { images: ['a.jpg'], videoData: [], cardVideos: [processing, terrace] },
    video: terrace,
    pictures: ['a.jpg'],
  },
  {
    fills: "its category's picture",
    place: { images: [], cardImages: ['https://media/bars.jpg'] },
    pictures: ['https://media/bars.jpg'],
  },
  { fills: 'the default picture', place: {}, pictures: [defaultPicture] },
])('fills a slide with $fills', ({ place, video, pictures }) => {
  expect(sliderMedia(place)).toMatchObject({ video, pictures });
});
