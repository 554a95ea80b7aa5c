/*
 * Checks that events that are over are left out of paged lists, with the clock stopped at 21:10 on
 * 20 May 2026 and mocked answers in place of requests.
 */
import { ErrorType } from 'app/api/error-type';
import type { Event } from 'app/api/models/event';
import { upcomingPage, withUpcoming } from './upcoming';

beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-20T21:10') }));
afterEach(() => vi.useRealTimers());

const onAt = (startDate: string, endDate?: string): Event => ({ id: startDate, startDate, endDate });
const past = onAt('2026-05-03T20:00', '2026-05-03T23:00');
const tonight = onAt('2026-05-20T21:00', '2026-05-20T23:00');
const festival = onAt('2026-05-18T10:00', '2026-05-22T18:00');

it('loads further pages while all events of a page are over', async () => {
  const next = vi.fn();
  next.mockResolvedValueOnce({ items: [past], nextToken: '3rd' });
  // This page ends the search, since two events are left after removing `past`. Its token is
  // passed on but not requested.
  next.mockResolvedValueOnce({ items: [past, festival, tonight], nextToken: '4th' });
  expect(await upcomingPage({ items: [past], nextToken: '2nd' }, next)).toEqual({
    items: [festival, tonight],
    nextToken: '4th',
  });
  expect(next.mock.calls).toEqual([['2nd'], ['3rd']]);
  // Without a token there is nothing more to load, so the result is an empty page.
  expect(await upcomingPage({ items: [past], nextToken: null }, next)).toEqual({ items: [], nextToken: null });
});

it('returns the venue unchanged when its next events cannot be loaded', async () => {
  const venue = { id: 'blue', events: { items: [past], nextToken: '2nd' } };
  // `toBe` demands the same object, so the venue keeps even its past event after a failure.
  expect(await withUpcoming(venue, async () => ErrorType.NETWORK)).toBe(venue);
});
