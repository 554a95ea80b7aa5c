import type { Coupon } from 'app/api/models/ticket';
import type { TicketTypeWithChoice } from './ticket-choice';

type Priced = Pick<TicketTypeWithChoice, 'price' | 'quantitySelected'>;

/**
 * Calculates the cost of the tickets, in the currency's smallest unit. The backend uses the same formula for the amount
 * that the card pays.
 */
export function calculateTicketCost(types: Priced[], coupon?: Coupon | null) {
  const full = types.reduce((sum, { price, quantitySelected }) => sum + quantitySelected * minorUnits(price), 0);
  const amountTotalPreFees = Math.max(coupon ? reduced(full, coupon) : full, 0);
  const additionalFees = bookingFee(amountTotalPreFees);
  return { amountTotalPreFees, additionalFees, amountTotalPostFees: amountTotalPreFees + additionalFees };
}

/** Converts a price to the currency's smallest unit. Rounds, because 1.1 * 100 is a little more than 110. */
const minorUnits = (price: number | null | undefined) => Math.round((price ?? 0) * 100);

function reduced(amount: number, { discountType, discountAmount }: Coupon): number {
  const discount = discountAmount ?? 0;
  return discountType === 'PERCENT' ? amount * (1 - discount / 100) : amount - discount;
}

/**
 * The booking fee: 8 % of the price plus 30, but at least 15 more than the payment provider's own fee. All amounts are
 * in the currency's smallest unit.
 */
function bookingFee(tickets: number): number {
  if (!tickets) return 0;
  const fee = 0.08 * tickets + 30;
  const paymentService = 0.033 * (tickets + fee) + 30;
  return Math.round(Math.max(fee, paymentService + 15));
}
