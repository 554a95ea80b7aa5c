import { type Signal, computed, inject, linkedSignal, signal, untracked } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Coupon } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { translate } from 'app/core/language/texts';
import { TicketService } from '../ticket.service';

/** A discount code that is saved together with the chosen tickets. */
export interface Discount {
  /** The code as the buyer has typed it. */
  typed: string;
  /** Set once the code has been accepted. */
  coupon?: Coupon;
}

/** The content of the field for the code, and the result of the search for it. */
interface Entry {
  typed: string;
  /** Null if there is no coupon with this code; undefined if that isn't known yet. */
  coupon?: Coupon | null;
  /** The translation key of a message to the buyer. */
  problem?: string;
}

interface Choice {
  discount: Signal<Discount | undefined>;
  keepDiscount(discount?: Discount): void;
}

/** Manages the buyer's discount code. It is checked when submitted, and before each order, because coupons expire. */
export function injectCoupon(choice: Choice, publisherId: () => string | null | undefined) {
  const tickets = inject(TicketService);

  const entry = linkedSignal<Entry>(() => untracked(choice.discount) ?? { typed: '' });
  const isSubmitting = signal(false);
  /** The last code that was accepted. */
  const good = linkedSignal(() => untracked(choice.discount));
  const acceptedAs = (typed: string) => (good()?.typed === typed ? good()?.coupon : undefined);

  const showProblem = (problem?: string) => entry.update((shown) => ({ ...shown, problem }));

  function type(typed: string): void {
    entry.set({ typed });
    choice.keepDiscount(typed.trim() ? { typed } : undefined);
  }

  /**
   * Searches for the coupon with the typed code. If there is none, tries the code in capitals, because phone keyboards
   * suggest small letters.
   */
  async function search(typed: string): Promise<Coupon | null | ErrorType> {
    // If this text was accepted before, search first for the code that was found then. It may be in capitals.
    const code = acceptedAs(typed)?.code ?? typed;
    const capitals = typed.toUpperCase();
    const coupon = await tickets.searchCoupons(code, publisherId());
    return coupon ?? (capitals === code ? null : tickets.searchCoupons(capitals, publisherId()));
  }

  /** Searches for the typed code. Returns whether it is accepted; if not, the buyer sees the reason. */
  async function find(patienceMs?: number): Promise<boolean> {
    const wanted = entry().typed;
    const typed = wanted.trim();
    showProblem();
    const coupon = await withTimeout(() => search(typed), patienceMs).catch(() => ErrorType.NETWORK);
    if (entry().typed !== wanted) return false;
    if (isFailure(coupon)) {
      showProblem('TICKETS.COUPON.unchecked');
      return false;
    }
    entry.set({ typed: wanted, coupon });
    const discount = coupon ? { typed, coupon } : undefined;
    choice.keepDiscount(discount);
    if (discount) good.set(discount);
    else showProblem(acceptedAs(typed) ? 'TICKETS.COUPON.ended' : 'TICKETS.COUPON.unknown');
    return !!coupon;
  }

  return {
    code: computed(() => entry().typed),
    applied: computed(() => entry().coupon ?? null),
    problem: computed(() => {
      const { problem } = entry();
      return problem && translate(problem);
    }),
    isSubmitting: isSubmitting.asReadonly(),

    type,
    async submit(): Promise<void> {
      if (!entry().typed.trim() || isSubmitting()) return;
      isSubmitting.set(true);
      await find();
      isSubmitting.set(false);
    },
    remove: () => type(''),
    /**
     * Whether the order may continue. Checks a typed code first, even if the buyer hasn't submitted it. If there is no
     * coupon with this code, the order stops with a message. The buyer can then order again without a coupon.
     */
    async check(isFree: boolean, patienceMs?: number): Promise<boolean> {
      const { typed, coupon } = entry();
      const isNeeded = typed.trim() && (coupon || !isFree);
      return !isNeeded || (await find(patienceMs)) || coupon === null;
    },
  };
}
