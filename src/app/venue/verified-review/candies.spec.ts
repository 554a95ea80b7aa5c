/*
 * Checks the rounding down and the limits of zero and five.
 */
import { candies } from './candies';

it.each([
  [null, 0],
  [-1, 0],
  [0.9, 0],
  [3.5, 3],
  [5, 5],
  [8, 5],
])('a score of %s gets %i candies', (score, expected) => {
  expect(candies(score)).toBe(expected);
});
