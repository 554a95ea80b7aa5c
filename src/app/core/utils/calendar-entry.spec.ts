/*
 * Tests how `calendarEntry` chooses the end of an entry. The dates name no zone, so all are read
 * as local time. In the last row, 02:00 lies before the start at 22:00, so 24 hours are added.
 */
import { calendarEntry } from './calendar-entry';

describe('calendarEntry', () => {
  it.each([
    { name: 'ends after an hour if no end is given', end: undefined, written: '2026-03-05T23:00' },
    { name: 'ends at the given time', end: '2026-03-05T23:30', written: '2026-03-05T23:30' },
    { name: 'ends at the given time on a later day', end: '2026-03-07T02:00', written: '2026-03-07T02:00' },
    { name: 'moves an end before the start by a day', end: '2026-03-05T02:00', written: '2026-03-06T02:00' },
  ])('$name', ({ end, written }) => {
    const entry = calendarEntry('Jazz', 'Zododu Bar', new Date('2026-03-05T22:00'), end ? new Date(end) : null);
    expect(entry.endDate).toBe(new Date(written).getTime());
  });
});
