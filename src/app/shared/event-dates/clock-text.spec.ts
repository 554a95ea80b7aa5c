import { timeSpan } from './clock-text';

it.each([
  ['21:05', '00:30', '9:05pm - 12:30am'],
  ['12:00:00', null, '12:00pm'],
  [undefined, '09:00', '9:00am'],
  ['late', '', 'late'],
  [null, null, ''],
])('writes the time span from %s to %s', (start, end, text) => {
  expect(timeSpan(start, end)).toBe(text);
});
