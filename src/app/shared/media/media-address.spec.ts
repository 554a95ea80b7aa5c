import { environment } from 'environments/environment';
import { pictureAddress } from './media-address';

it.each([
  ['a.jpg', undefined, `${environment.aws.s3Url}entities/a.jpg`],
  ['a.jpg', 400, `${environment.aws.s3Url}entities/400/a.jpg`],
  ['https://example.com/a.jpg', 400, 'https://example.com/a.jpg'],
  ['', 400, null],
  [undefined, 400, null],
])('addresses the picture %j in the size %s', (key, size, address) => {
  expect(pictureAddress(key, 'entities', size)).toBe(address);
});
