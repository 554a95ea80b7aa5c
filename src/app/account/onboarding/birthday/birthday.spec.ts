/*
 * Tests the rules of the birthday form without its page. The first table gives the field that was
 * just changed and the state of all three, and expects the reaction of afterChange: wait, move on,
 * accept or refuse. The second checks wrongField on whole dates, and the last test the saved
 * format.
 */
import { type BirthdayField, afterChange, constructDateString, wrongField } from './birthday';

/**
 * Turns "12/5/" into the day "12", the month "5" and an empty year, which is what the form holds
 * before the year is typed.
 */
const dateOf = (text: string) => {
  const [day, month, year] = text.split('/');
  return { day, month, year };
};

/**
 * This is 23 May 2026, as Date counts months from 0. The fixed day keeps 2027 a future year,
 * whenever the tests run.
 */
const today = new Date(2026, 4, 23);
const ready = { isReady: true };
const refused = (field: BirthdayField) => ({ wrong: field, focus: field, isReady: false });

it.each([
  ['waits for more digits', 'day', '1//', {}],
  ['moves on to the month', 'day', '3//', { focus: 'month' }],
  ['marks the day as wrong', 'day', '0//', refused('day')],
  ['marks the day as wrong', 'day', '32//', refused('day')],
  ['marks the day as wrong', 'day', '1a//', refused('day')],
  ['accepts the date', 'day', '12/5/1990', ready],
  ['waits for more digits', 'month', '12/1/', {}],
  ['moves on to the year', 'month', '12/5/', { focus: 'year' }],
  ['marks the month as wrong', 'month', '/5/', refused('month')],
  ['marks the month as wrong', 'month', '12/0/', refused('month')],
  ['marks the month as wrong', 'month', '12/13/', refused('month')],
  ['marks the month as wrong', 'month', '31/4/', refused('month')],
  ['moves on to the year', 'month', '29/2/', { focus: 'year' }],
  ['waits for more digits', 'year', '12/5/199', {}],
  ['accepts the date', 'year', '12/5/1990', ready],
  ['marks the year as wrong', 'year', '12/5/1899', refused('year')],
  ['marks the year as wrong', 'year', '12/5/2027', refused('year')],
  ['marks the year as wrong', 'year', '12/5/2e03', refused('year')],
  ['marks the day as wrong', 'year', '/5/1990', refused('day')],
  ['marks the month as wrong', 'year', '12//1990', refused('month')],
  ['marks the month as wrong', 'year', '31/4/1990', refused('month')],
  ['accepts the date', 'year', '29/2/2000', ready],
  ['marks the year as wrong', 'year', '29/2/2001', refused('year')],
] as const)('%s after a change of the %s in %s', (_, field, text, expected) => {
  expect(afterChange(field, dateOf(text), today)).toEqual(expected);
});

// Here a year of "199" is wrong, whereas afterChange still waits for its fourth digit. 29 February
// passes in 2000 and fails on the year in 2001, which is no leap year.
it.each([
  ['23/5/1990', null],
  ['29/2/2000', null],
  ['/5/1990', 'day'],
  ['45/5/1990', 'day'],
  ['5//1990', 'month'],
  ['31/4/1990', 'month'],
  ['5/5/199', 'year'],
  ['5/5/', 'year'],
  ['29/2/2001', 'year'],
])('the wrong field of %s is %s', (text, expected) => {
  expect(wrongField(dateOf(text))).toBe(expected);
});

it('a birthday is saved with the year first', () => {
  expect(constructDateString(dateOf('7/5/1990'))).toBe('1990-05-07');
});
