/*
 * Checks which pictures a card gets, and in which order: those of the event and its venue or, if
 * there are none, that of the first category.
 */
import type { AnyEvent } from 'app/api/models/any-event';
import { environment } from 'environments/environment';
import { cardImages } from './card-images';

/**
 * Has two pictures to show that only the first is used.
 */
const entity = { images: ['bar.jpg', 'bar 2.jpg'] };

it.each<[string, AnyEvent, string[]]>([
  [
    'the first picture of the event and of its venue',
    { images: ['band.jpg', 'band 2.jpg'], entity },
    ['events/600/band.jpg', 'entities/bar.jpg'],
  ],
  ["the venue's picture if the event has none", { images: [], entity, categories: ['Jazz'] }, ['entities/bar.jpg']],
  [
    "the first category's picture if neither has one",
    { entity: {}, categories: ['Jazz', 'Comedy'] },
    ['categories/600/Jazz.jpg'],
  ],
  ['no picture without a category', { categories: [] }, []],
])('the card of an event shows %s', (_, event, expected) => {
  const addresses = cardImages(event, (title) => `${title}.jpg`).map(({ image }) => image);
  // The order matters too: the event's picture comes before the venue's. The venue's path has no
  // 600 because `cardImages` passes no size for it.
  expect(addresses).toEqual(expected.map((path) => environment.aws.s3Url + path));
});
