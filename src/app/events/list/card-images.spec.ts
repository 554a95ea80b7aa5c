import type { AnyEvent } from 'app/api/models/any-event';
import { environment } from 'environments/environment';
import { cardImages } from './card-images';

const entity = { images: ['bar.jpg', 'bar 2.jpg'] };

it.each<[AnyEvent, string[]]>([
  [{ images: ['band.jpg', 'band 2.jpg'], entity }, ['events/600/band.jpg', 'entities/bar.jpg']],
  [{ images: [], entity, categories: ['Jazz'] }, ['entities/bar.jpg']],
  [{ entity: {}, categories: ['Jazz', 'Comedy'] }, ['categories/600/Jazz.jpg']],
  [{ categories: [] }, []],
])('the card of %j shows %j', (event, expected) => {
  const addresses = cardImages(event, (title) => `${title}.jpg`).map(({ image }) => image);
  expect(addresses).toEqual(expected.map((path) => environment.aws.s3Url + path));
});
