/*
 * A missing score counts as 0, and fractions are dropped.
 */
import { candies } from './candies';

it.each([
  [null, ''],
  [0.9, ''],
  [3.5, '🍬🍬🍬'],
  [5, '🍬🍬🍬🍬🍬'],
  [8, '🍬🍬🍬🍬🍬'],
])('a score of %s gets "%s"', (score, expected) => {
  expect(candies(score)).toBe(expected);
});
