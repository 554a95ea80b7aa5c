import { dateWindow, daysOfWeek } from './date-window';

const local = (time: string | null) => (time ? new Date(time) : null);

describe('the days of the events tab', () => {
  afterEach(() => vi.useRealTimers());

  // In 2026 the 13th of May is a Wednesday.
  it.each([
    ['All', '2026-05-13T20:00', '2026-05-13T20:00', null, []],
    ['Today', '2026-05-13T20:00', '2026-05-13T20:00', '2026-05-14T02:00', [3]],
    ['Today', '2026-05-31T23:30', '2026-05-31T23:30', '2026-06-01T02:00', [0]],
    ['Today', '2026-05-14T00:30', '2026-05-14T00:30', '2026-05-15T02:00', [3, 4]],
    ['Tomorrow', '2026-05-16T00:30', '2026-05-17T00:00', '2026-05-18T02:00', [0]],
    ['Week', '2026-05-13T20:00', '2026-05-13T20:00', '2026-05-17T02:00', [3, 4, 5, 6]],
    ['Week', '2026-05-17T20:00', '2026-05-17T20:00', '2026-05-24T02:00', []],
    ['Weekend', '2026-05-13T20:00', '2026-05-15T00:00', '2026-05-18T02:00', [5, 6, 0]],
    ['Weekend', '2026-05-15T21:00', '2026-05-15T21:00', '2026-05-18T02:00', [5, 6, 0]],
    ['Weekend', '2026-05-17T21:00', '2026-05-17T21:00', '2026-05-18T02:00', [0]],
    ['Custom', '2026-05-13T20:00', '2026-05-21T00:00', '2026-05-22T02:00', [4]],
  ] as const)('%s at %s is from %s until %s', (when, now, start, end, days) => {
    vi.useFakeTimers({ now: new Date(now) });
    const window = dateWindow(when, '2026-05-21T00:00:00');
    expect([local(window.start), local(window.end)]).toEqual([local(start), local(end)]);
    expect(daysOfWeek(window)).toEqual(days);
  });

  it.each([
    ['2026-05-15T14:00', '2026-05-17T14:00', [5, 6]],
    ['2026-05-16T10:00', '2026-05-19T10:00', [6, 0, 1]],
    ['2026-05-16T14:00', '2026-05-18T00:00', [6, 0]],
    ['2026-05-16T14:00', '2026-05-16T18:00', [6]],
    ['2026-05-16T14:00', '2026-05-23T14:00', []],
  ])('from %s until %s events repeat on %j', (start, end, days) => expect(daysOfWeek({ start, end })).toEqual(days));
});
