import { computed, inject, linkedSignal, signal } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Coupon } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { translate } from 'app/core/language/texts';
import { TicketService } from '../ticket.service';

/** The result of the search for the typed code. */
interface Finding {
  /** Null if there is no coupon with this code. */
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
   * Searches for the code as found before, or as typed. Then tries capitals, because phones suggest small letters.
   */
  async function search(typed: string): Promise<Coupon | null | ErrorType> {
    const code = (good?.typed === typed && good.coupon.code) || typed;
    const capitals = typed.toUpperCase();
    const coupon = await tickets.searchCoupons(code, publisherId());
    return coupon ?? (capitals === code ? null : tickets.searchCoupons(capitals, publisherId()));
  }

  /** Whether the code is accepted; if not, the buyer sees the reason. */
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
     * Whether an order may continue. Checks the code first, even if it was only typed. If there is no such coupon,
     * the buyer sees that and can order again without it.
     */
    async check(isFree: boolean, patienceMs?: number): Promise<boolean> {
      const { coupon } = finding();
      const isNeeded = code().trim() && (coupon || !isFree);
      return !isNeeded || (await find(patienceMs)) || coupon === null;
    },
  };
}
