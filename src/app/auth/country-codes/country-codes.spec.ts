import { searchCountries } from './country-codes';

describe('the search for a country', () => {
  it.each([
    ['44', ['AO', 'BM', 'GB']],
    ['+44 ', ['GB']],
    ['KI', ['BF', 'KI', 'PK', 'KN', 'SK', 'TJ', 'GB', 'UZ']],
    ['nowhere', []],
  ])('"%s" finds %j', (text, codes) => {
    expect(searchCountries(text).map(({ code }) => code)).toEqual(codes);
  });
});
