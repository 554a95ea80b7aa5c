import { type Signal, computed, inject, signal } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Coupon } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { translate } from 'app/core/language/texts';
import { TicketService } from '../ticket.service';

/** The text in the field for the discount code, and the coupon that was found for it. */
export interface Discount {
  typed: string;
  /** Null if there is no coupon with this code; undefined if that isn't known yet. */
  coupon?: Coupon | null;
}

interface Choice {
  discount: Signal<Discount>;
  setDiscount(discount: Discount): void;
}

/** Manages the buyer's discount code. It is checked when submitted, and before each order, because coupons expire. */
export function injectCoupon({ discount, setDiscount }: Choice, publisherId: () => string | null | undefined) {
  const tickets = inject(TicketService);

  /** The translation key of a message to the buyer. */
  const problem = signal('');
  const isSubmitting = signal(false);
  /** The last text for which a coupon was found. */
  let lastAccepted = '';

  function change(changed: Discount): void {
    const { typed, coupon } = discount();
    if (coupon) lastAccepted = typed;
    setDiscount(changed);
    problem.set('');
  }

  /**
   * Searches for the coupon with the typed code. If there is none, tries the code in capitals, because phone keyboards
   * suggest small letters.
   */
  async function search({ typed, coupon: before }: Discount): Promise<Coupon | null | ErrorType> {
    // If a coupon was found before, search for its code first. It may be in capitals.
    const code = before?.code ?? typed.trim();
    const capitals = typed.trim().toUpperCase();
    const coupon = await tickets.searchCoupons(code, publisherId());
    return coupon ?? (capitals === code ? null : tickets.searchCoupons(capitals, publisherId()));
  }

  /** Searches for the typed code. Returns whether it is accepted; if not, the buyer sees the reason. */
  async function find(patienceMs?: number): Promise<boolean> {
    const wanted = discount();
    const { typed } = wanted;
    problem.set('');
    const coupon = await withTimeout(() => search(wanted), patienceMs).catch(() => ErrorType.NETWORK);
    if (discount().typed !== typed) return false;
    if (isFailure(coupon)) {
      problem.set('TICKETS.COUPON.unchecked');
      return false;
    }
    change({ typed, coupon });
    if (!coupon) problem.set(typed === lastAccepted ? 'TICKETS.COUPON.ended' : 'TICKETS.COUPON.unknown');
    return !!coupon;
  }

  return {
    code: computed(() => discount().typed),
    applied: computed(() => discount().coupon ?? null),
    problem: computed(() => problem() && translate(problem())),
    isSubmitting: isSubmitting.asReadonly(),

    type: (typed: string) => change({ typed }),
    async submit(): Promise<void> {
      if (!discount().typed.trim() || isSubmitting()) return;
      isSubmitting.set(true);
      await find();
      isSubmitting.set(false);
    },
    remove: () => change({ typed: '' }),
    /**
     * Whether the order may continue. Checks a typed code first, even if the buyer hasn't submitted it. If there is no
     * coupon with this code, the order stops with a message. The buyer can then order again without a coupon.
     */
    async check(isFree: boolean, patienceMs?: number): Promise<boolean> {
      const { typed, coupon } = discount();
      const isNeeded = typed.trim() && (coupon || !isFree);
      return !isNeeded || (await find(patienceMs)) || coupon === null;
    },
  };
}
