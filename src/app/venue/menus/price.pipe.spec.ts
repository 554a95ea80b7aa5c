/*
 * Checks the text for currencies with a symbol, without one and missing.
 */
import { PricePipe } from './price.pipe';

// An amount of 0 is a price and gets its digits; only the missing amount gives an empty text.
it.each([
  ['1250 pounds', '£ 1,250.00', 1250, { symbol: '£' }],
  ['8.5 rands', 'R 8.50', 8.5, { symbol: 'R', code: 'ZAR' }],
  ['0 dollars', '$ 0.00', 0, { symbol: '$' }],
  ['1250 in a currency without a symbol', '1,250.00', 1250, { code: 'GBP' }],
  ['8.5 in an unknown currency', '8.50', 8.5, null],
  ['a missing price', '', null, { symbol: '£' }],
])('writes %s as "%s"', (_, text, amount, currency) => {
  expect(new PricePipe().transform(amount, currency)).toBe(text);
});
