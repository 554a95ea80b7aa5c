/*
 * Checks `timeSpan` with both times, with one or none, and with a text that isn't a time, which
 * stays unchanged.
 */
import { timeSpan } from './clock-text';

it.each([
  ['from 21:05 to 00:30', '21:05', '00:30', '9:05pm - 12:30am'],
  ['from 12:00:00 without an end', '12:00:00', null, '12:00pm'],
  ['until 09:00 without a start', undefined, '09:00', '9:00am'],
  ['from "late", an invalid time', 'late', '', 'late'],
  ['without times', null, null, ''],
])('writes the time span %s', (_, start, end, text) => {
  expect(timeSpan(start, end)).toBe(text);
});
