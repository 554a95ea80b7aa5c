import type { RecordStore, StoredRecord } from '../../record-store.ts';
import type { OrderedTickets } from '../tickets/order.ts';

export interface Coupon {
  /** PERCENT, or else a fixed amount. */
  discountType: string;
  discountAmount: number;
}

/** The coupons that count for the events of a publisher. */
export function couponsOf(store: RecordStore, publisherId: unknown): (StoredRecord & Coupon)[] {
  const coupons = store.all('Coupon') as (StoredRecord & Coupon)[];
  return coupons.filter((coupon) => coupon.publisherId === publisherId && coupon.status === 'ACTIVE');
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
