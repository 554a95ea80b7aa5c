/*
 * Checks values at the limits between letters, missing values, and numbers too small for any
 * letter.
 */
import { BigNumPipe } from './big-num.pipe';

it.each([
  [undefined, undefined],
  [0, 0],
  [7, '7'],
  [999, '999'],
  [1000, '1k'],
  [1234, '1.23k'],
  [1500, '1.5k'],
  [999_999, '1000k'],
  [2_000_000, '2M'],
  [3e18, '3E'],
  [0.5, '0'],
  [-20, '0'],
])('shortens %s to %s', (value, short) => {
  expect(new BigNumPipe().transform(value)).toBe(short);
});
