/*
 * Checks the texts of the pipe at the limits between units, and that it returns values that are no
 * date unchanged.
 */
import { DateAgoPipe } from './date-ago.pipe';

const day = 86_400;

it.each([
  [-3600, 'Just now'],
  [28.9, 'Just now'],
  [29, '29 seconds ago'],
  [60, '1 minute ago'],
  [2 * 3600 - 1, '1 hour ago'],
  [6 * day, '6 days ago'],
  [21 * day, '3 weeks ago'],
  [45 * day, '1 month ago'],
  [364 * day, '12 months ago'],
  [365 * day, '1 year ago'],
])('shows %d seconds ago as "%s"', (age, text) => {
  // Stops the clock, so ages are exact: 364 days are 12 whole months of 30 days, one day short of
  // a year.
  vi.useFakeTimers({ now: new Date('2026-06-01T12:00:00Z') });
  const moment = Date.now() - age * 1000;
  expect(new DateAgoPipe().transform(moment)).toBe(text);
  expect(new DateAgoPipe().transform(new Date(moment).toISOString())).toBe(text);
  vi.useRealTimers();
});

it.each([null, undefined, '', 'last summer'])('returns %j unchanged', (value) => {
  expect(new DateAgoPipe().transform(value)).toBe(value);
});
