import { type BirthdayField, afterChange, constructDateString, wrongField } from './birthday';

const dateOf = (text: string) => {
  const [day, month, year] = text.split('/');
  return { day, month, year };
};

const today = new Date(2026, 4, 23);
const ready = { isReady: true };
const refused = (field: BirthdayField) => ({ wrong: field, focus: field, isReady: false });

it.each([
  ['day', '1//', {}],
  ['day', '3//', { focus: 'month' }],
  ['day', '0//', refused('day')],
  ['day', '32//', refused('day')],
  ['day', '1a//', refused('day')],
  ['day', '12/5/1990', ready],
  ['month', '12/1/', {}],
  ['month', '12/5/', { focus: 'year' }],
  ['month', '/5/', refused('month')],
  ['month', '12/0/', refused('month')],
  ['month', '12/13/', refused('month')],
  ['month', '31/4/', refused('month')],
  ['month', '29/2/', { focus: 'year' }],
  ['year', '12/5/199', {}],
  ['year', '12/5/1990', ready],
  ['year', '12/5/1899', refused('year')],
  ['year', '12/5/2027', refused('year')],
  ['year', '12/5/2e03', refused('year')],
  ['year', '/5/1990', refused('day')],
  ['year', '12//1990', refused('month')],
  ['year', '31/4/1990', refused('month')],
  ['year', '29/2/2000', ready],
  ['year', '29/2/2001', refused('year')],
] as const)('after the %s in %s has changed, the reaction is %j', (field, text, expected) => {
  expect(afterChange(field, dateOf(text), today)).toEqual(expected);
});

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
