/*
 * Checks `pictureAddress` with two tables: how it joins folder, size and file name, and which full
 * addresses it accepts for users' pictures.
 */
import { environment } from 'environments/environment';
import { pictureAddress } from './media-address';

it.each([
  ['a file name', 'a.jpg', undefined, `${environment.aws.s3Url}entities/a.jpg`],
  ['a file name and a size', 'a.jpg', 400, `${environment.aws.s3Url}entities/400/a.jpg`],
  ['a full address', 'https://example.com/a.jpg', 400, 'https://example.com/a.jpg'],
  ['an empty file name', '', 400, null],
  ['no file name', undefined, 400, null],
])('returns the address of a picture, or null without a file name: %s', (_, key, size, address) => {
  expect(pictureAddress(key, 'entities', size)).toBe(address);
});

// In the last three rows, a provider's domain stands in the path, at the start of a longer host,
// or before an `@`, where it isn't the host. The pattern must match the whole host, so these give
// null.
it.each([
  [`${environment.aws.s3Url}people/400/nina.jpg`, true],
  ['https://lh3.googleusercontent.com/a/nina=s100', true],
  ['https://platform-lookaside.fbsbx.com/platform/profilepic/?asid=1', true],
  ['https://example.com/nina.jpg', false],
  ['https://example.com/.fbcdn.net/nina.jpg', false],
  ['https://lh3.googleusercontent.com.example.com/nina.jpg', false],
  ['https://lh3.googleusercontent.com@example.com/nina.jpg', false],
])("requests a user's picture from %s: %s", (address, isShown) => {
  expect(pictureAddress(address, 'profile-pictures', 100)).toBe(isShown ? address : null);
});
