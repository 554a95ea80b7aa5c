/*
 * Checks both patterns with one table of texts each; no state is shared between the rows.
 */
import { isEmail, isPhoneNumber } from './contact-patterns';

// The limit is 16 characters, separators included: a plus sign with 15 digits passes and one with
// 16 fails. The last text fails by its length, before the pattern runs.
it.each([
  ['', true],
  ['+447700900123', true],
  ['(+44) 7700 90012', true],
  ['0044-7700-900123', true],
  ['(021) 555.01.23', true],
  ['021 555 ext. 12', true],
  ['555 #3', true],
  ['+44770090012345', true],
  ['+447700900123456', true],
  ['+4477009001234567', false],
  ['44+7700900123', false],
  ['+0', false],
  ['phone', false],
  ['555 ext', false],
  [`${'1'.repeat(40)}a`, false],
])('%j is a phone number: %s', (text, expected) => {
  expect(isPhoneNumber(text)).toBe(expected);
});

// The domain needs a dot and an ending of at least two letters, or an IP address in brackets.
it.each([
  ['ann@example.com', true],
  ['ann.maree+zelk@mail.example.co.za', true],
  ['"ann maree"@example.com', true],
  ['ann@[127.0.0.1]', true],
  ['ann@example', false],
  ['ann@example.c', false],
  ['ann.@example.com', false],
  ['ann maree@example.com', false],
  ['ann@@example.com', false],
  ['example.com', false],
  ['', false],
])('%j is an e-mail address: %s', (text, expected) => {
  expect(isEmail(text)).toBe(expected);
});
