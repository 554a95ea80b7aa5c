import { speak } from 'app/core/language/texts';
import { homeCountry, searchCountries } from './country-codes';

describe('the search for a country', () => {
  it.each([
    ['44', ['AO', 'BM', 'GB']],
    ['+44 ', ['GB']],
    ['KI', ['BF', 'KI', 'PK', 'KN', 'SK', 'TJ', 'GB', 'UZ']],
    ['nowhere', []],
  ])('"%s" finds %j', (text, codes) => {
    expect(searchCountries(text).map(({ code }) => code)).toEqual(codes);
  });

  it('knows them by the names that the user reads', () => {
    speak('af');
    const names = searchCountries('land').map(({ name }) => name);
    speak('en');
    expect(names).toContain('Duitsland');
    expect(names.indexOf('Duitsland')).toBeLessThan(names.indexOf('Ierland'));
  });
});

it.each([
  ['Africa/Johannesburg', 'en-US', 'ZA'],
  ['Europe/London', 'en-US', 'GB'],
  ['Europe/Berlin', 'de-DE', 'DE'],
  ['Asia/Taipei', 'zh-Hant-TW', 'TW'],
  ['UTC', 'af', 'GB'],
])('a phone in the time zone %s that speaks %s is at home in %s', (timeZone, language, code) => {
  expect(homeCountry(timeZone, language).code).toBe(code);
});
