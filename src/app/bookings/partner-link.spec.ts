/*
 * Checks that the link asks for the next full hour, even past midnight, and that special
 * characters in the user's details survive.
 */
import { partnerLink } from './partner-link';

afterEach(() => vi.useRealTimers());

it.each([
  ['2026-12-22T21:40:00', '2026-12-22', '22:00'],
  ['2026-12-22T23:10:00', '2026-12-23', '00:00'],
])('asks at %s for a table on %s at %s', (now, date, time) => {
  // 23:10 plus an hour is 00:10 on the next day, cut to 00:00.
  vi.useFakeTimers({ now: new Date(now) });
  const { searchParams } = new URL(partnerLink('42', { email: 'ann+1@example.com', firstName: 'Ann & Ben' }));
  expect([searchParams.get('date'), searchParams.get('time')]).toEqual([date, time]);
  expect([searchParams.get('email'), searchParams.get('first_name')]).toEqual(['ann+1@example.com', 'Ann & Ben']);
});
