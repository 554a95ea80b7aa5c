/*
 * Checks the start, the end and the weekdays that `dateWindow` returns for each choice of period.
 * The first table has no place and uses the device's time zone. The second sets one moment at
 * which two cities have different dates, and expects the window to follow the city's calendar. It
 * also checks `firstDay`.
 */
import { dateWindow } from './date-window';

/**
 * Turns times into dates, so that a local time and a time in UTC are equal if they mean the same
 * moment. Null stands for a window without an end.
 */
const local = (time: string | null) => (time ? new Date(time) : null);

describe('dateWindow', () => {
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
  ] as const)('"%s" at %s lasts from %s until %s', (when, now, start, end, days) => {
    vi.useFakeTimers({ now: new Date(now) });
    // The chosen date is passed in each row, but only "Custom" may depend on it.
    const window = dateWindow(when, '2026-05-21T00:00:00');
    expect([local(window.start), local(window.end)]).toEqual([local(start), local(end)]);
    // Sunday is 0. At 0:30 on a Thursday, "Today" also includes Wednesday, whose night is still
    // going on. The list is empty for "All", and for "Week" on a Sunday, when the window touches
    // all seven weekdays.
    expect(window.daysOfWeek).toEqual(days);
  });

  const capeTown = { location: { lat: -33.92, lon: 18.42 } };
  const sydney = { location: { lat: -33.87, lon: 151.21 } };

  // At 20:00 UTC it is 22:00 in Cape Town, and 6:00 of the next day in Sydney.
  it.each([
    ['Today', 'Cape Town', capeTown, null, '2026-05-21T20:00Z', '2026-05-22T02:00+02:00', [4]],
    ['Today', 'Sydney', sydney, null, '2026-05-21T20:00Z', '2026-05-23T02:00+10:00', [5]],
    ['Tomorrow', 'Cape Town', capeTown, '2026-05-22', '2026-05-22T00:00+02:00', '2026-05-23T02:00+02:00', [5]],
    ['Tomorrow', 'Sydney', sydney, '2026-05-23', '2026-05-23T00:00+10:00', '2026-05-24T02:00+10:00', [6]],
    ['Week', 'Cape Town', capeTown, null, '2026-05-21T20:00Z', '2026-05-24T02:00+02:00', [4, 5, 6]],
    ['Weekend', 'Cape Town', capeTown, '2026-05-22', '2026-05-22T00:00+02:00', '2026-05-25T02:00+02:00', [5, 6, 0]],
    ['Weekend', 'Sydney', sydney, null, '2026-05-21T20:00Z', '2026-05-25T02:00+10:00', [5, 6, 0]],
    ['Custom', 'Cape Town', capeTown, '2026-05-22', '2026-05-22T00:00+02:00', '2026-05-23T02:00+02:00', [5]],
    ['Custom', 'Sydney', sydney, null, '2026-05-21T20:00Z', '2026-05-23T02:00+10:00', [5]],
  ] as const)('"%s" uses the time zone of %s', (when, _, place, firstDay, start, end, daysOfWeek) => {
    vi.useFakeTimers({ now: new Date('2026-05-21T20:00Z') });
    // The table has times with the city's offset, but the window has them in UTC: 2:00+02:00 on
    // the 23rd becomes midnight UTC.
    const moment = (time: string) => new Date(time).toISOString();
    // `firstDay` is null if the window begins now, and otherwise the date on which it begins. For
    // "Custom" with the 22nd, that day is still to come in Cape Town, so it is `firstDay`. In
    // Sydney it has already begun, so the window starts at the current time.
    const expected = { start: moment(start), end: moment(end), firstDay, daysOfWeek };
    expect(dateWindow(when, '2026-05-22T00:00:00', place)).toEqual(expected);
  });
});
