import type { RecordStore } from '../../record-store.ts';
import { OrderRefused, type OrderedTickets } from '../tickets/order.ts';

export interface Coupon {
  /** PERCENT, or else a fixed amount. */
  discountType: string;
  discountAmount: number;
}

/** What an order costs with the coupon that it names, which has to count for the publisher's events. */
export function costWithCoupon(store: RecordStore, order: OrderedTickets[], named?: { id: string } | null) {
  if (!named) return costOf(order);
  const coupon = store.get('Coupon', named.id);
  const isValid = coupon?.status === 'ACTIVE' && coupon.publisherId === order[0].event.publisherId;
  if (!isValid) throw new OrderRefused('This coupon is not valid');
  return costOf(order, coupon as typeof coupon & Coupon);
}

/** What an order costs in the currency's smallest unit: the tickets less the coupon, and the booking fee on them. */
export function costOf(order: Pick<OrderedTickets, 'quantitySelected' | 'type'>[], coupon?: Coupon) {
  // 1.1 * 100 is a little more than 110.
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

/** 8 % and 30, but never less than what the payment service takes and 15. */
function bookingFee(tickets: number): number {
  if (!tickets) return 0;
  const fee = 0.08 * tickets + 30;
  const paymentService = 0.033 * (tickets + fee) + 30;
  return Math.round(Math.max(fee, paymentService + 15));
}
