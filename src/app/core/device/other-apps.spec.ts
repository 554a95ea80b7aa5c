/*
 * Pins what `strictAddress` escapes: "[" and "é" are, ";" and "#" aren't, and "%20" stays single
 * although `encodeURI` first makes it "%2520".
 */
import { strictAddress } from './other-apps';

it.each([
  ['uber://?pickup[latitude]=1.5&name=Zelk%20Ride', 'uber://?pickup%5Blatitude%5D=1.5&name=Zelk%20Ride'],
  [' https://example.com/café?off=100% ', 'https://example.com/caf%C3%A9?off=100%25'],
  ['instagram://user?username=a;b#c', 'instagram://user?username=a;b#c'],
])('strictAddress makes %j readable for iPhones', (address, expected) => {
  expect(strictAddress(address)).toBe(expected);
});
