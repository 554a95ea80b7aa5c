/*
 * Checks that ids of different forms turn into distinct numbers that fit in 31 bits, and that a
 * lead time before an event gives both the right moment and the right English text.
 */
import { calculateTimeToActivateNotification, reminderNumber } from './reminder';

it('returns a different number for each reminder, in the range that phones accept', () => {
  const ids = ['booking-1', 'booking-2', 'event-jazz', '3f0c9a52-7b1e-4a58-9d43-0a3a6c1e2f10', 1782950400000, 'é😀'];
  const numbers = ids.map(reminderNumber);
  expect(new Set(numbers).size).toBe(ids.length);
  expect(numbers.every((number) => Number.isInteger(number) && number >= 0 && number < 2 ** 31)).toBe(true);
  // The id is turned into text before hashing, so a number and its digits as a string share one
  // reminder number.
  expect(reminderNumber('1782950400000')).toBe(reminderNumber(1782950400000));
});

it.each([
  { amount: 10, unit: 'm', date: '2026-03-05T19:50', message: 'is happening in 10 minutes' },
  { amount: 1, unit: 'h', date: '2026-03-05T19:00', message: 'is happening in 1 hour' },
  { amount: 2, unit: 'h', date: '2026-03-05T18:00', message: 'is happening in 2 hours' },
  { amount: 1, unit: 'd', date: '2026-03-04T20:00', message: 'is tomorrow' },
  { amount: 3, unit: 'd', date: '2026-03-02T20:00', message: 'is happening in 3 days' },
] as const)('$amount $unit before an event, says that it $message', ({ amount, unit, date, message }) => {
  // Dates without a zone are read as local time on both sides of the comparison.
  const time = calculateTimeToActivateNotification('2026-03-05T20:00', amount, unit);
  expect(time).toEqual({ date: new Date(date), message });
});
