import { PricePipe } from './price.pipe';

it.each([
  [1250, { symbol: '£' }, '£ 1,250.00'],
  [8.5, { symbol: 'R', code: 'ZAR' }, 'R 8.50'],
  [0, { symbol: '$' }, '$ 0.00'],
  [1250, { code: 'GBP' }, '1,250.00'],
  [8.5, null, '8.50'],
  [null, { symbol: '£' }, ''],
])('writes %s with %j as "%s"', (amount, currency, text) => {
  expect(new PricePipe().transform(amount, currency)).toBe(text);
});
