import { calendarEntry } from './calendar-entry';

describe('calendarEntry', () => {
  it.each([
    { end: undefined, written: '2026-03-05T23:00' },
    { end: '2026-03-05T23:30', written: '2026-03-05T23:30' },
    { end: '2026-03-07T02:00', written: '2026-03-07T02:00' },
    { end: '2026-03-05T02:00', written: '2026-03-06T02:00' },
  ])('ends at $written for a start at 22:00 and the end $end', ({ end, written }) => {
    const entry = calendarEntry('Jazz', 'Zododu Bar', new Date('2026-03-05T22:00'), end ? new Date(end) : null);
    expect(entry.endDate).toBe(new Date(written).getTime());
  });
});
