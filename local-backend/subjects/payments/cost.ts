import type { RecordStore } from '../../record-store.ts';
import { OrderRefused, type OrderedTickets } from '../tickets/order.ts';

export interface Coupon {
  /** PERCENT for a percentage. All other types are fixed amounts. */
  discountType: string;
  discountAmount: number;
}

/**
 * Returns the cost of an order, reduced by the coupon if there is one. Throws if the coupon isn't active, or if it was
 * issued by another business than the event's.
 */
export function costWithCoupon(store: RecordStore, order: OrderedTickets[], named?: { id: string } | null) {
  if (!named) return costOf(order);
  const coupon = store.get('Coupon', named.id);
  const isValid = coupon?.status === 'ACTIVE' && coupon.publisherId === order[0].event.publisherId;
  if (!isValid) throw new OrderRefused('This coupon is not valid');
  return costOf(order, coupon as typeof coupon & Coupon);
}

/** Returns two amounts in the currency's smallest unit: the ticket price after the coupon, and the booking fee. */
export function costOf(order: Pick<OrderedTickets, 'quantitySelected' | 'type'>[], coupon?: Coupon) {
  // Round, since 1.1 * 100 is slightly more than 110.
  const full = order.reduce(
    (sum, { quantitySelected, type }) => sum + quantitySelected * Math.round(type.price * 100),
    0,
  );
  const tickets = coupon ? Math.max(reduced(full, coupon), 0) : full;
  return { tickets, fee: bookingFee(tickets) };
}

function reduced(amount: number, { discountType, discountAmount }: Coupon): number {
  return discountType === 'PERCENT' ? amount * (1 - discountAmount / 100) : amount - discountAmount;
}

/**
 * Returns the booking fee in the currency's smallest unit: 8% of the ticket price plus 30, but at least the fee of the
 * payment service plus 15.
 */
function bookingFee(tickets: number): number {
  if (!tickets) return 0;
  const fee = 0.08 * tickets + 30;
  const paymentService = 0.033 * (tickets + fee) + 30;
  return Math.round(Math.max(fee, paymentService + 15));
}
