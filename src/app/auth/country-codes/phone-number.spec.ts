/*
 * Checks how typed numbers are cleaned, matched to a country and completed with a dial code. The
 * cases use the real country table and the real phone number library, so an update of either can
 * change the results. The steps build on each other: `fullNumber` relies on `nationalNumber`, so a
 * failure there usually shows up in both tables.
 */
import { COUNTRY_CODES } from './country-codes';
import {
  countryOf,
  findCountryCode,
  fullNumber,
  likelyCountry,
  nationalNumber,
  splitPhoneNumber,
} from './phone-number';

/**
 * Returns the table's own object. A code that isn't in the table gives undefined in spite of the
 * "!".
 */
const country = (code: string) => COUNTRY_CODES.find((row) => row.code === code)!;

describe('phone numbers', () => {
  // Digits that look like the dial code are the hard part. "91234 56789" is a complete Indian
  // mobile number, so its 91 stays; "919123456789" isn't one, so its 91 is removed.
  it.each([
    ['GB', '07700 900123', '7700900123'],
    ['GB', '+44 (0)7700-900123', '7700900123'],
    ['GB', '447700900123', '7700900123'],
    ['GB', '0044 7700 900123', '7700900123'],
    ['IN', '91234 56789', '9123456789'],
    ['IN', '+91 91234 56789', '9123456789'],
    ['IN', '919123456789', '9123456789'],
    ['NO', '470 12 345', '47012345'],
    ['IT', '391 234 5678', '3912345678'],
    ['KZ', '701 234 5678', '7012345678'],
    ['KZ', '+7 701 234 5678', '7012345678'],
    ['ZA', '082 111 0001', '821110001'],
  ])('in %s, "%s" is %s without the dial code', async (code, typed, national) => {
    expect(await nationalNumber(typed, country(code))).toBe(national);
  });

  // The first match in the table wins. +12425550123 contains the codes of both the Bahamas and
  // Canada, so the Bahamas must come earlier in the table.
  it.each([
    ['+447700900123', 'GB'],
    ['+12425550123', 'BS'],
    ['+15005550123', 'CA'],
    ['+77012345678', 'KZ'],
    ['07700900123', undefined],
  ])('findCountryCode("%s") returns %s', (number, code) => {
    expect(findCountryCode(number)?.code).toBe(code);
  });

  // A search for +1 alone would find Canada first; the chosen US stays because its own dial code
  // is compared before the search.
  it.each([
    ['GB', '+27 82 111 0001', 'ZA'],
    ['GB', '(0027) 82 111 0001', 'ZA'],
    ['GB', '082 111 0001', 'GB'],
    ['US', '+1 500 555 0123', 'US'],
  ])('with %s chosen, "%s" is a number of %s', (chosen, typed, code) => {
    expect(countryOf(typed, country(chosen)).code).toBe(code);
  });

  // The guessed countries are passed in, so that the result doesn't depend on the test device. The
  // selected country is tried first, and also returned if the number is valid nowhere, as with
  // "082 111".
  it.each([
    ['ZA', '07911 123456', 'GB'],
    ['ZA', '447911123456', 'GB'],
    ['ZA', '082 111 0001', 'ZA'],
    ['GB', '082 111 0001', 'ZA'],
    ['ZA', '+27 7911 123456', 'ZA'],
    ['ZA', '082 111', 'ZA'],
    ['DE', '01621 234567', 'DE'], // also valid in the UK
    ['DE', '07911 123456', 'DE'], // also valid in the UK
  ])('with %s selected, "%s" is probably a number of %s', async (selected, typed, code) => {
    const found = await likelyCountry(typed, country(selected), [country('ZA'), country('GB')]);
    expect(found.code).toBe(code);
  });

  // Puerto Rico has two area codes but one dial code in the table, so at least one of its cases
  // succeeds only through the second check, of the number as typed.
  it.each([
    ['GB', '07700 900123', '+447700900123'],
    ['GB', '+44 7700 900123', '+447700900123'],
    ['GB', '07700 9001234', null],
    ['GB', '0', null],
    ['GB', 'call me', null],
    ['ZA', '082 555 0199', '+27825550199'],
    ['ZA', '082 55', null],
    ['ZA', '\u202a+27\u00a082.555.0199\u202c', '+27825550199'],
    ['DE', '0151/23456789', '+4915123456789'],
    ['KY', '916 1234', '+13459161234'],
    ['PR', '787 234 5678', '+17872345678'],
    ['PR', '939 234 5678', '+19392345678'],
    ['JM', '1 876 210 1234', '+18762101234'],
    ['DO', '(809) 234-5678', '+18092345678'],
    ['DE', '4915123456789', '+4915123456789'],
  ])('in %s, the full number for "%s" is %s', async (code, typed, number) => {
    expect(await fullNumber(typed, country(code))).toBe(number);
  });

  // In Ivory Coast the 0 belongs to the number. Joining first drops it, which gives no valid
  // number, and the check of the typed text then restores it.
  it.each([
    ['+27821110001', 'ZA', '0821110001'],
    ['+2250701234567', 'CI', '0701234567'],
  ])('%s is split into %s and %s, and joined again', async (number, code, national) => {
    expect(splitPhoneNumber(number)).toEqual({ country: country(code), national });
    expect(await fullNumber(national, country(code))).toBe(number);
  });

  it('a number without a dial code is not split', () => {
    expect(splitPhoneNumber('0821110001')).toBeUndefined();
  });
});
