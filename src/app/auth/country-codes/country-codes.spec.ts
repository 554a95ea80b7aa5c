/*
 * Checks the country search and the guess of the user's countries against the real country table,
 * by comparing country codes in order.
 */
import { speak } from 'app/core/language/texts';
import { guessCountries, searchCountries } from './country-codes';

describe('searchCountries', () => {
  // Digits match anywhere in a dial code, so "44" also finds +244, while a typed plus sign ties
  // them to its start.
  it.each([
    ['44', ['AO', 'BM', 'GB']],
    ['+44 ', ['GB']],
    ['KI', ['BF', 'KI', 'PK', 'KN', 'SK', 'TJ', 'GB', 'UZ']],
    ['nowhere', []],
  ])('"%s" finds %j', (text, codes) => {
    expect(searchCountries(text).map(({ code }) => code)).toEqual(codes);
  });

  // The language is global, so it is set back before the first check can fail. `toContain` comes
  // first because a missing name has the index -1, which would pass as "less than".
  it('finds countries by their names in the user’s language', () => {
    speak('af');
    const names = searchCountries('land').map(({ name }) => name);
    speak('en');
    expect(names).toContain('Duitsland');
    expect(names.indexOf('Duitsland')).toBeLessThan(names.indexOf('Ierland'));
  });
});

// The time zone's country comes before the language's region, and a country found twice is listed
// once.
it.each([
  ['Africa/Johannesburg', 'en-US', ['ZA', 'US']],
  ['Africa/Johannesburg', 'en', ['ZA']],
  ['Europe/Berlin', 'de-DE', ['DE']],
  ['Asia/Taipei', 'zh-Hant-TW', ['TW']],
  ['UTC', 'af', ['GB']],
])('with the time zone %s and the language %s, the guessed countries are %j', (timeZone, language, codes) => {
  expect(guessCountries(timeZone, language).map(({ code }) => code)).toEqual(codes);
});
