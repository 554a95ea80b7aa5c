/*
 * Checks ticket totals and booking fees, with prices in whole units and results in the smallest
 * unit.
 */
import type { Coupon } from 'app/api/models/ticket';
import { calculateTicketCost } from './order-total';

/**
 * A percentage, whereas the amount of a fixed coupon is in the smallest unit: 500 takes 5 off.
 */
const percent = (discountAmount: number): Coupon => ({ discountType: 'PERCENT', discountAmount });
const fixed = (discountAmount: number): Coupon => ({ discountType: 'AMOUNT', discountAmount });

// The fee's two formulas cross between 3.60 and 3.61: for 360 the minimum decides (58.82 against
// 58.80), for 361 the 8 % (58.88 against 58.86). With 1.10 off 1.10, an unrounded remainder would
// cost a fee of 46.
it.each<[name: string, quantitySelected: number, price: number, coupon: Coupon | null, tickets: number, fee: number]>([
  ['a ticket at 1', 1, 1, null, 100, 50],
  ['a ticket at 3.60', 1, 3.6, null, 360, 59],
  ['a ticket at 3.61', 1, 3.61, null, 361, 59],
  ['a ticket at 10', 1, 10, null, 1000, 110],
  ['two tickets at 25', 2, 25, null, 5000, 430],
  ['a ticket at 10 with 10% off', 1, 10, percent(10), 900, 102],
  ['a ticket at 10 with 5 off', 1, 10, fixed(500), 500, 70],
  ['a ticket at 10 with 20 off', 1, 10, fixed(2000), 0, 0],
  ['a ticket at 1.10 with 1.10 off', 1, 1.1, fixed(110), 0, 0],
  ['a ticket at 9.99 with 50% off', 1, 9.99, percent(50), 499.5, 70],
])('calculates the cost of %s', (_, quantitySelected, price, coupon, amountTotalPreFees, additionalFees) => {
  const amountTotalPostFees = amountTotalPreFees + additionalFees;
  const none = { quantitySelected: 0, price: 50 };
  expect(calculateTicketCost([{ quantitySelected, price }, none], coupon)).toEqual({
    amountTotalPreFees,
    additionalFees,
    amountTotalPostFees,
  });
});
