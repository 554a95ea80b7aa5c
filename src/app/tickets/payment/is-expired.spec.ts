/*
 * Checks the minutes around the end of a month; months count from 1, so 4 is April.
 */
import { isExpired } from './is-expired';

it.each([
  ['2025-04-30T23:59', 4, false],
  ['2025-05-01T00:00', 4, true],
  ['2025-12-31T23:59', 12, false],
  ['2026-01-01T00:00', 12, true],
])('on %s, a card of month %i in 2025 has expired: %s', (at, exp_month, expected) => {
  const card = { brand: 'visa', last4: '4242', exp_month, exp_year: 2025 };
  expect(isExpired({ id: 'card', card }, new Date(at))).toBe(expected);
});
