import type { AnyEvent } from 'app/api/models/any-event';
import { isOnFrom, withBegunEvents } from './begun-events';

const today = '2026-05-17T00:00';

afterEach(() => vi.useRealTimers());

// In 2026 the 17th of May is a Sunday.
it.each([
  ['on the last day of a festival', '2026-05-17T16:00', today, '2026-05-17T18:00', true],
  ['once it is over', '2026-05-17T19:00', today, '2026-05-17T18:00', false],
  ['without an end', '2026-05-17T16:00', today, null, false],
  ['looking for what is on tomorrow', '2026-05-16T16:00', today, '2026-05-17T18:00', true],
  ['looking for what is on after a long night', '2026-05-16T16:00', today, '2026-05-17T04:00', false],
])('%s, at %s, an event on %s that ends at %s is listed: %s', (_, now, firstDay, endDate, expected) => {
  vi.setSystemTime(now);
  expect(isOnFrom(firstDay, { startDate: '2026-05-15T10:00', endDate })).toBe(expected);
});

it.each([
  [0, ['brunch', 'begun', 'concert', 'festival', 'tomorrow', 'weekly']],
  [3, ['brunch', 'concert', 'tomorrow', 'begun', 'festival', 'weekly']],
])(
  "what has begun stands with today's events, but below the first %j rows, which the user has seen",
  (fixed, expected) => {
    const listed: AnyEvent[] = [
      { id: 'brunch', startDate: '2026-05-17T11:00' },
      { id: 'concert', startDate: '2026-05-17T20:00' },
      { id: 'tomorrow', startDate: '2026-05-18T20:00' },
      { id: 'weekly', type: 'REPEAT', startTime: '20:00' },
    ];
    const begun: AnyEvent[] = [
      { id: 'festival', startDate: '2026-05-15T10:00' },
      { id: 'begun', startDate: '2026-05-17T19:00' },
    ];
    expect(withBegunEvents(listed, begun, today, fixed).map(({ id }) => id)).toEqual(expected);
  },
);
