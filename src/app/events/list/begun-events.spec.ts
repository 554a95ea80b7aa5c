/*
 * Checks which events that began earlier still belong in a list, and where they are inserted. Most
 * times have no zone and are read in the device's own. The last test gives its events a location
 * and times with an offset, and runs both functions on them.
 */
import type { AnyEvent } from 'app/api/models/any-event';
import { isOnFrom, withBegunEvents } from './begun-events';

const today = '2026-05-17';

afterEach(() => vi.useRealTimers());

// In 2026 the 17th of May is a Sunday.
it.each([
  ['on its last day', '2026-05-17T16:00', today, '2026-05-17T18:00', true],
  ['that is over', '2026-05-17T19:00', today, '2026-05-17T18:00', false],
  ['without an end', '2026-05-17T16:00', today, null, false],
  ['that is still on tomorrow', '2026-05-16T16:00', today, '2026-05-17T18:00', true],
  ['that ends in the night before', '2026-05-16T16:00', today, '2026-05-17T04:00', false],
  ['without a first day', '2026-05-17T03:00', null, '2026-05-17T04:00', true],
])('lists an event %s (now %s, first day %s, end %s): %s', (_, now, firstDay, endDate, expected) => {
  // The event began on the 15th. An end at 4:00 on the 17th still belongs to the 16th, so with the
  // 17th as first day the event is left out, although it isn't over yet at that moment. Without a
  // first day, only the current time counts, and the same end is accepted at 3:00.
  vi.setSystemTime(now);
  expect(isOnFrom(firstDay, { startDate: '2026-05-15T10:00', endDate })).toBe(expected);
});

it.each([
  [0, ['brunch', 'begun', 'concert', 'festival', 'tomorrow', 'weekly']],
  [3, ['brunch', 'concert', 'tomorrow', 'begun', 'festival', 'weekly']],
])(
  "adds events that have begun to today's events, but below the first %j rows, which the user has seen",
  (fixed, expected) => {
    // With no fixed rows, `begun` (19:00) is sorted between `brunch` (11:00) and `concert`
    // (20:00). With three, it can only come after `tomorrow`. `weekly` has no `startDate`, so it
    // counts as later.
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

it("uses the days in each event's time zone", () => {
  const location = { lat: -33.92, lon: 18.42 };
  const on = (id: string, startDate: string, endDate: string): AnyEvent => ({ id, startDate, endDate, location });
  vi.setSystemTime('2026-05-20T12:00Z');
  // Ends at 1:30 on the 22nd in Cape Town, which still counts as the 21st, so the event isn't on
  // from the 22nd.
  const thursday = on('supper', '2026-05-21T23:00+02:00', '2026-05-22T01:30+02:00');
  const friday = on('market', '2026-05-21T18:00+02:00', '2026-05-22T18:00+02:00');
  expect([thursday, friday].filter((event) => isOnFrom('2026-05-22', event))).toEqual([friday]);

  const concert = on('concert', '2026-05-22T23:30+02:00', '2026-05-23T01:00+02:00');
  const nextDay = on('brunch', '2026-05-23T08:00+02:00', '2026-05-23T10:00+02:00');
  const ids = withBegunEvents([concert, nextDay], [friday], '2026-05-22', 0).map(({ id }) => id);
  // The concert starts on the first day, the market began the day before, and the brunch is on the
  // day after. That is the order of the three groups.
  expect(ids).toEqual(['concert', 'market', 'brunch']);
});
