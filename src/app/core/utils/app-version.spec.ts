/*
 * Covers differences at each of the three places, numeric order (2 is less than 10), unequal
 * lengths, and "x", which parses to NaN and makes the comparison false.
 */
import { isOlder } from './app-version';

describe('isOlder', () => {
  it.each([
    ['11.0.1', '11.0.2', true],
    ['11.0.1', '11.0.10', true],
    ['11.9.9', '12.0.0', true],
    ['11.0.1', '11.0.1', false],
    ['11.0.1', '10.9.9', false],
    ['11.1.0', '11.0.9', false],
    ['11.0.1', '12.0', true],
    ['11.0.1', '11.0.1.1', true],
    ['11.0.1', '11.0.x', false],
    ['11.0.1', '11.x.9', false],
  ])('%s is older than %s: %s', (installed, announced, older) => {
    expect(isOlder(installed, announced)).toBe(older);
  });
});
