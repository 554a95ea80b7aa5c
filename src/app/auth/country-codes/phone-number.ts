import { isPhoneNumber } from 'app/auth/contact-patterns';
import { COUNTRY_CODES, type CountryCode, guessedCountries } from './country-codes';

/** The first country whose dial code, with its "+", is in the text. */
export function findCountryCode(text: string): CountryCode | undefined {
  return COUNTRY_CODES.find(({ dial_code }) => text.includes(dial_code));
}

/**
 * Splits a phone number into its country and the number with a 0 in place of the dial code: "+447700900123" becomes the
 * UK and "07700900123". Undefined if the number has no dial code.
 */
export function splitPhoneNumber(text: string): { country: CountryCode; national: string } | undefined {
  const country = findCountryCode(text);
  return country && { country, national: text.slice(country.dial_code.length).replace(/^0?/, '0') };
}

/**
 * The country whose dial code the user has typed, or else the chosen country. If several countries share the typed dial
 * code, the chosen country is preferred.
 */
export function countryOf(typed: string, chosen: CountryCode): CountryCode {
  const text = compact(typed);
  return text.startsWith(chosen.dial_code) ? chosen : (findCountryCode(text) ?? chosen);
}

/**
 * The country to use for a number if the user hasn't chosen one. This is the selected country, unless the number is only
 * valid in another country from which the user may have a number: visitors type the number that they use at home.
 */
export async function likelyCountry(
  typed: string,
  selected: CountryCode,
  guessed = guessedCountries,
): Promise<CountryCode> {
  for (const country of [selected, ...guessed]) {
    if ((await parse(compact(typed), country.code)).valid) return country;
  }
  return selected;
}

/**
 * Returns the part of a phone number after the dial code. Removes separators, a leading 0, and the dial code if the
 * user has typed it. Some mobile numbers themselves begin with the digits of the dial code: these digits stay.
 */
export async function nationalNumber(typed: string, { code, dial_code }: CountryCode): Promise<string> {
  const text = compact(typed);
  const digits = text.replaceAll('+', '');
  const countryDigits = dial_code.slice(1);
  const hasCountry = digits.startsWith(countryDigits) && (text.startsWith('+') || !(await isMobile(digits, code)));
  return digits.slice(hasCountry ? countryDigits.length : 0).replace(/^0/, '');
}

/**
 * The full number with the dial code, or null if no number of the country has this length. The digits aren't checked:
 * countries issue numbers that the library doesn't know yet.
 */
export async function fullNumber(typed: string, country: CountryCode): Promise<string | null> {
  const number = country.dial_code + (await nationalNumber(typed, country));
  const joined = await parse(number);
  // The app shows only one dial code for each country, but some have more: also check the number as typed.
  const known = joined.valid ? joined : await parse(compact(typed), country.code);
  if (known.valid) return known.number.e164;
  return isPhoneNumber(number) && joined.possible ? number : null;
}

/** The full number in groups of digits: "+44 7700 900123". */
export const readableNumber = async (number: string) => (await parse(number)).number?.international ?? number;

/** Removes separators, also the invisible ones of a copied number, and writes a leading 00 as "+". */
const compact = (typed: string) => typed.replace(/[^+\d\p{L}]/gu, '').replace(/^00/, '+');

async function isMobile(digits: string, regionCode: string): Promise<boolean> {
  const { typeIsMobile, number } = await parse(digits, regionCode);
  return !!typeIsMobile && number?.significant === digits;
}

async function parse(number: string, regionCode?: string) {
  const { parsePhoneNumber } = await import('awesome-phonenumber');
  return parsePhoneNumber(number, { regionCode });
}
