import { computed, inject, linkedSignal, signal } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Coupon } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { translate } from 'app/core/language/texts';
import { TicketService } from '../ticket.service';

/** The result of the search for the typed code. */
interface Finding {
  /** Null if there is no coupon with this code; undefined if that isn't known yet. */
  coupon?: Coupon | null;
  /** The translation key of a message to the buyer. */
  problem?: string;
}

/** Manages the buyer's discount code. It is checked when submitted, and before each order, because coupons expire. */
export function injectCoupon(publisherId: () => string | null | undefined) {
  const tickets = inject(TicketService);

  const code = signal('');
  const finding = linkedSignal<string, Finding>({ source: code, computation: () => ({}) });
  const isSubmitting = signal(false);
  /** The last coupon that was accepted. */
  let good: { typed: string; coupon: Coupon } | undefined;

  const showProblem = (problem?: string) => finding.update(({ coupon }) => ({ coupon, problem }));

  /**
   * Searches for the coupon with the typed code. If there is none, tries the code in capitals, because phone keyboards
   * suggest small letters.
   */
  async function search(typed: string): Promise<Coupon | null | ErrorType> {
    // If this text was accepted before, search first for the code that was found then. It may be in capitals.
    const code = (good?.typed === typed && good.coupon.code) || typed;
    const capitals = typed.toUpperCase();
    const coupon = await tickets.searchCoupons(code, publisherId());
    return coupon ?? (capitals === code ? null : tickets.searchCoupons(capitals, publisherId()));
  }

  /** Searches for the typed code. Returns whether it is accepted; if not, the buyer sees the reason. */
  async function find(patienceMs?: number): Promise<boolean> {
    const wanted = code();
    const typed = wanted.trim();
    showProblem();
    const coupon = await withTimeout(() => search(typed), patienceMs).catch(() => ErrorType.NETWORK);
    if (code() !== wanted) return false;
    if (isFailure(coupon)) {
      showProblem('TICKETS.COUPON.unchecked');
      return false;
    }
    finding.set({ coupon });
    if (coupon) good = { typed, coupon };
    else showProblem(typed === good?.typed ? 'TICKETS.COUPON.ended' : 'TICKETS.COUPON.unknown');
    return !!coupon;
  }

  return {
    code,
    applied: computed(() => finding().coupon ?? null),
    problem: computed(() => {
      const { problem } = finding();
      return problem && translate(problem);
    }),
    isSubmitting: isSubmitting.asReadonly(),

    async submit(): Promise<void> {
      if (!code().trim() || isSubmitting()) return;
      isSubmitting.set(true);
      await find();
      isSubmitting.set(false);
    },
    remove: () => code.set(''),
    /**
     * Whether the order may continue. Checks a typed code first, even if the buyer hasn't submitted it. If there is no
     * coupon with this code, the order stops with a message. The buyer can then order again without a coupon.
     */
    async check(isFree: boolean, patienceMs?: number): Promise<boolean> {
      const { coupon } = finding();
      const isNeeded = code().trim() && (coupon || !isFree);
      return !isNeeded || (await find(patienceMs)) || coupon === null;
    },
  };
}
