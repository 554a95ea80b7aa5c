/*
 * Checks the ticket price and booking fee that costOf returns, with one test for each row of a
 * table. Prices go in as whole currency units, while coupons of a fixed amount and all results are
 * in hundredths.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { costOf, type Coupon } from './cost.ts';

const percent = (discountAmount: number): Coupon => ({ discountType: 'PERCENT', discountAmount });
const fixed = (discountAmount: number): Coupon => ({ discountType: 'AMOUNT', discountAmount });

/**
 * At 360 the payment service rule gives 58.82 and beats 58.80; at 361 the 8% rule gives 58.88 and
 * beats 58.86. Both round to 59.
 */
const cases: [what: string, quantity: number, price: number, tickets: number, fee: number, coupon?: Coupon][] = [
  ['a cheap ticket, whose fee covers the payment service', 1, 1, 100, 50],
  ['a price just below the limit between the two fee rules', 1, 3.6, 360, 59],
  ['a price just above the limit between the two fee rules', 1, 3.61, 361, 59],
  ['one ticket', 1, 10, 1000, 110],
  ['two tickets', 2, 25, 5000, 430],
  ['a percentage coupon', 1, 10, 900, 102, percent(10)],
  ['a fixed coupon', 1, 10, 500, 70, fixed(500)],
  ['a coupon worth more than the tickets', 1, 10, 0, 0, fixed(2000)],
  ['a coupon worth as much as the tickets', 1, 1.1, 0, 0, fixed(110)],
];

for (const [what, quantitySelected, price, tickets, fee, coupon] of cases) {
  test(`calculates price and booking fee: ${what}`, () => {
    const type = { id: 'any', title: 'Any', price, quantity: 0 };
    assert.deepEqual(costOf([{ quantitySelected, type }], coupon), { tickets, fee });
  });
}
