import { COUNTRY_CODES, type CountryCode } from './country-codes';

/** The first country whose dial code stands in the text, with its "+". */
export function findCountryCode(text: string): CountryCode | undefined {
  return COUNTRY_CODES.find(({ dial_code }) => text.includes(dial_code));
}

/** Takes a full number apart: "+447700900123" into "+44" and "07700900123". */
export function splitPhoneNumber(text: string): { dialCode: string; national: string } | undefined {
  const dialCode = findCountryCode(text)?.dial_code;
  return dialCode === undefined ? undefined : { dialCode, national: `0${text.slice(dialCode.length)}` };
}

/**
 * What follows the dial code in a full number, however the number was typed: with separators, a leading 0, or the
 * country's digits. Many mobile numbers begin with the same digits as their country's dial code; those keep them.
 */
export async function nationalNumber(typed: string, { code, dial_code }: CountryCode): Promise<string> {
  const text = typed.replace(/[ ()-]/g, '').replace(/^00/, '+');
  const digits = text.replaceAll('+', '');
  const countryDigits = dial_code.slice(1);
  const hasCountry = digits.startsWith(countryDigits) && (text.startsWith('+') || !(await isMobile(digits, code)));
  return digits.slice(hasCountry ? countryDigits.length : 0).replace(/^0/, '');
}

async function isMobile(digits: string, regionCode: string): Promise<boolean> {
  const { parsePhoneNumber } = await import('awesome-phonenumber');
  const { typeIsMobile, number } = parsePhoneNumber(digits, { regionCode });
  return !!typeIsMobile && number?.significant === digits;
}
