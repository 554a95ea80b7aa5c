/*
 * Pins down the exact texts of the date helpers in English and, for some, in Afrikaans. Most cases
 * are rows of a table, so a new rule needs only a new row. Where a text depends on the present,
 * the test sets the system time first and puts the real time back at the end. The language is
 * shared state too: a test that speaks Afrikaans has to return to English, which the other
 * expectations assume.
 */
import { computed } from '@angular/core';
import { inEnglish, setTexts, speak } from 'app/core/language/texts';
import af from 'assets/i18n/af.json';
import { dateRange, dateText, dayNames, niceDate } from './date-texts';

// An empty list and null count as 7, every day. Numbers may come as strings, and a number that is
// neither a weekday nor a group, such as 42, gives an empty text.
it.each([
  [[6, 0, 5], 'Friday, Saturday, Sunday', 'Fri, Sat, Sun'],
  [[3], 'Wednesday', 'Wed'],
  [0, 'Sunday', 'Sun'],
  ['4', 'Thursday', 'Thu'],
  [7, 'Every day', 'Every day'],
  [[8], 'Weekdays', 'Weekdays'],
  [-1, 'Various Dates', 'Various Dates'],
  [[], 'Every day', 'Every day'],
  [null, 'Every day', 'Every day'],
  [42, '', ''],
])('dayNames returns for %j "%s", or short "%s"', (days, long, short) => {
  // Moving Sunday to the end takes a sort, a shift and a push. The copy proves that these work on
  // a new array and leave the caller's list in its order.
  const before = structuredClone(days);
  expect([dayNames(days), dayNames(days, true)]).toEqual([long, short]);
  expect(days).toEqual(before);
});

// These dates are in the past, so no year appears. An end on the next day loses its date only if
// less than 24 hours have passed: 22:00 to 02:00 is 4 hours, but 12:00 to 23:00 on the next day is
// 35. Two adjacent days never share one month name in the mode "date".
it.each([
  ['a range within one day', '2023-03-05T20:00', '2023-03-05T23:30', '5th Mar 8:00pm - 11:30pm', '5th March'],
  ['a night past midnight', '2023-03-21T22:00', '2023-03-22T02:00', '21st Mar 10:00pm - 2:00am', '21st Mar - 22nd Mar'],
  [
    'a range of two days',
    '2023-03-11T12:00',
    '2023-03-12T23:00',
    'March 11th 12:00pm - 12th 11:00pm',
    '11th Mar - 12th Mar',
  ],
  [
    'a night into the next month',
    '2023-03-31T22:00',
    '2023-04-01T00:05',
    '31st Mar 10:00pm - 12:05am',
    '31st Mar - 1st Apr',
  ],
  [
    'a party of 24 hours into the next month',
    '2023-03-31T14:00',
    '2023-04-01T14:00',
    '31st Mar 2:00pm - 1st Apr 2:00pm',
    '31st Mar - 1st Apr',
  ],
  [
    'a range within one month',
    '2023-03-11T09:00',
    '2023-03-13T17:00',
    'March 11th 9:00am - 13th 5:00pm',
    'March 11th - 13th',
  ],
  ['a range over two months', '2023-03-30T09:00', '2023-04-02T17:00', '30th Mar - 2nd Apr', '30th Mar - 2nd Apr'],
  ['a range into another year', '2023-03-03T09:00', '2024-03-23T17:00', '3rd Mar - 23rd Mar', '3rd Mar - 23rd Mar'],
  ['a start without an end', '2023-03-30T09:00', null, '2023-03-30T09:00', '2023-03-30T09:00'],
])('dateRange formats %s', (_, start, end, withTimes, datesOnly) => {
  expect([dateRange(start, end), dateRange(start, end, 'date')]).toEqual([withTimes, datesOnly]);
});

// The end alone decides whether years appear. A year common to both dates is written once, but if
// the years differ, both are shown, even when the start is only a day away.
it.each([
  ['one evening', '2027-12-31T20:00', '2027-12-31T23:30', '31st Dec 2027 8:00pm - 11:30pm', '31st December 2027'],
  [
    'a party into the next year',
    '2027-12-31T14:00',
    '2028-01-01T18:00',
    '31st Dec 2027 2:00pm - 1st Jan 2028 6:00pm',
    '31st Dec 2027 - 1st Jan 2028',
  ],
  [
    'days of one month',
    '2027-11-05T12:00',
    '2027-11-09T23:00',
    'November 5th 2027 12:00pm - 9th 11:00pm',
    'November 5th - 9th 2027',
  ],
  ['days of two months', '2027-11-28T12:00', '2027-12-02T23:00', '28th Nov - 2nd Dec 2027', '28th Nov - 2nd Dec 2027'],
  [
    'a range of which only the end is far ahead',
    '2026-12-31T12:00',
    '2027-11-02T23:00',
    '31st Dec 2026 - 2nd Nov 2027',
    '31st Dec 2026 - 2nd Nov 2027',
  ],
])('from ten months ahead, dateRange adds the year to %s', (_, start, end, withTimes, datesOnly) => {
  vi.setSystemTime('2026-12-30T12:00');
  expect([dateRange(start, end), dateRange(start, end, 'date')]).toEqual([withTimes, datesOnly]);
  vi.useRealTimers();
});

// Ten months from the set time is 30 October 2027 at 12:00. That minute already gets the year, the
// one before doesn't. The heading for October is measured by the 31st, so it has a year although 1
// October is nearer than the limit.
it.each([
  ['2027-10-30T11:59', 'D MMM h:mma', '30 Oct 11:59am'],
  ['2027-10-30T12:00', 'D MMM h:mma', '30 Oct 2027 12:00pm'],
  ['2027-12-31T20:00', 'dddd, D MMMM', 'Friday, 31 December 2027'],
  ['2027-12-31T20:00', 'MMM D, YYYY', 'Dec 31, 2027'],
  ['2027-12-31T20:00', 'ddd D h:mma', 'Fri 31 8:00pm'],
  ['2025-12-31T20:00', 'D MMM', '31 Dec'],
  // All dates of a month are under the same heading.
  ['2027-10-01T20:00', 'MMMM', 'October 2027'],
  ['2027-09-30T20:00', 'MMMM', 'September'],
])('on 30 December 2026 at noon, dateText formats %s as %s: "%s"', (moment, format, text) => {
  vi.setSystemTime('2026-12-30T12:00');
  expect(dateText(moment, format)).toBe(text);
  vi.useRealTimers();
});

it('a date range in Afrikaans never begins with the month', async () => {
  // dayjs keeps its current locale when asked for one that isn't loaded, so without this import
  // the month would stay English.
  await import('dayjs/esm/locale/af');
  speak('af');
  expect(dateRange('2026-05-20T12:00', '2026-05-23T23:00', 'date')).toBe('20 Mei - 23 Mei');
  speak('en');
});

// The short forms cover the time after today's midnight until the midnight seven days later: on
// the 15th, the 21st at 23:00 is "Tuesday", the 22nd gets its date. Midnight itself is excluded.
// On 31 March, 00:30 is an hour away and thus "Tomorrow", but 16:00 is 30 hours away and 1 isn't
// 31 + 1, so the weekday appears.
it.each([
  ['2023-03-15T20:00', '2023-03-15T08:05', 'Today at 8:05 am'],
  ['2023-03-31T23:30', '2023-04-01T00:30', 'Tomorrow at 12:30 am'],
  ['2023-03-15T10:00', '2023-03-16T16:00', 'Tomorrow at 4:00 pm'],
  ['2023-03-31T10:00', '2023-04-01T16:00', 'Saturday at 4:00 pm'],
  ['2023-03-15T10:00', '2023-03-17T12:00', 'Friday at 12:00 pm'],
  ['2023-03-15T10:00', '2023-03-21T23:00', 'Tuesday at 11:00 pm'],
  ['2023-03-15T10:00', '2023-03-22T09:00', 'Wednesday 22 Mar 9:00AM'],
  ['2023-03-15T10:00', '2023-03-25T20:00', 'Saturday 25 Mar 8:00PM'],
  ['2023-03-15T10:00', '2023-03-15T00:00', 'Wednesday 15 Mar 12:00AM'],
  ['2023-03-15T10:00', '2023-03-14T20:00', 'Tuesday 14 Mar 8:00PM'],
  ['2023-03-15T10:00', '2024-03-15T20:00', 'Friday 15 Mar 2024 8:00PM'],
])('on %s, niceDate formats %s as "%s"', (now, moment, text) => {
  vi.setSystemTime(now);
  expect(niceDate(moment)).toBe(text);
  vi.useRealTimers();
});

it('niceDate changes "Tomorrow" to "Today" when the user returns after midnight', () => {
  vi.setSystemTime('2023-03-15T23:50');
  // A computed signal keeps its text until a signal that it has read changes. Moving the system
  // time alone wouldn't update it, hence the event below.
  const text = computed(() => niceDate('2023-03-16T20:00'));
  expect(text()).toBe('Tomorrow at 8:00 pm');
  vi.setSystemTime('2023-03-16T00:10');
  document.dispatchEvent(new Event('visibilitychange'));
  expect(text()).toBe('Today at 8:00 pm');
  vi.useRealTimers();
});

it('dateText and dayNames use the language of the user, but English for other people', async () => {
  await import('app/core/language/af-dates');
  const texts = () => [dateText('2026-12-25T20:30', 'dddd D MMMM h:mm a'), dayNames([1, 0], true), dayNames(8)];
  expect(texts()).toEqual(['Friday 25 December 8:30 pm', 'Mon, Sun', 'Weekdays']);
  // Weekdays and months are named by the dayjs locale, but groups such as 8 by the translations,
  // so both must be loaded before the switch.
  setTexts('af', af);
  speak('af');
  expect(texts()).toEqual(['Vrydag 25 Desember 8:30 nm', 'Ma, So', 'Weeksdae']);
  expect(inEnglish(texts)).toEqual(['Friday 25 December 8:30 pm', 'Mon, Sun', 'Weekdays']);
  speak('en');
});
