import { computed, inject, linkedSignal, signal } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import type { Coupon } from 'app/api/models/ticket';
import { TicketService } from '../ticket.service';

/** What is known of the typed code. */
interface Finding {
  /** Null when there is none of that code: the buyer has been told. */
  coupon?: Coupon | null;
  problem?: string;
}

/** The buyer's discount code. It is looked up when it is submitted, and before each order: coupons end. */
export function injectCoupon(publisherId: () => string | null | undefined) {
  const tickets = inject(TicketService);

  const code = signal('');
  const finding = linkedSignal<string, Finding>({ source: code, computation: () => ({}) });
  const isSubmitting = signal(false);

  /** Whether the code counts. */
  async function find(): Promise<boolean> {
    const wanted = code();
    const { coupon: before } = finding();
    finding.set({ coupon: before });
    const coupon = await tickets.searchCoupons(wanted.trim(), publisherId());
    if (code() !== wanted) return false;
    if (isFailure(coupon)) {
      finding.set({ coupon: before, problem: "We couldn't check this coupon, please try again" });
      return false;
    }
    const problem = before ? 'This coupon is not valid anymore' : "We couldn't find this coupon";
    finding.set(coupon ? { coupon } : { coupon, problem });
    return !!coupon;
  }

  return {
    code,
    applied: computed(() => finding().coupon ?? null),
    problem: computed(() => finding().problem),
    isSubmitting: isSubmitting.asReadonly(),

    async submit(): Promise<void> {
      if (!code().trim() || isSubmitting()) return;
      isSubmitting.set(true);
      await find();
      isSubmitting.set(false);
    },
    remove: () => code.set(''),
    /** Whether the price is what the buyer expects: they may go on without a code once they know that it doesn't count. */
    async isSettled(isFree: boolean): Promise<boolean> {
      const { coupon } = finding();
      const isUseless = coupon === null || (isFree && !coupon);
      return !code().trim() || isUseless || find();
    },
  };
}
