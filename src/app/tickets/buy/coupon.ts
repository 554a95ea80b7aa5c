import { computed, inject, linkedSignal, signal } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { Coupon } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { translate } from 'app/core/language/texts';
import { TicketService } from '../ticket.service';

/** What is known of the typed code. */
interface Finding {
  /** Null when there is none of that code. */
  coupon?: Coupon | null;
  /** The key of a text. */
  problem?: string;
}

/** The buyer's discount code. It is looked up when it is submitted, and before each order: coupons end. */
export function injectCoupon(publisherId: () => string | null | undefined) {
  const tickets = inject(TicketService);

  const code = signal('');
  const finding = linkedSignal<string, Finding>({ source: code, computation: () => ({}) });
  const isSubmitting = signal(false);
  /** The last coupon that has counted. */
  let good: { typed: string; coupon: Coupon } | undefined;

  const showProblem = (problem?: string) => finding.update(({ coupon }) => ({ coupon, problem }));

  /** As it was found, or as it is typed, or else in capitals: phones offer small letters. */
  async function search(typed: string): Promise<Coupon | null | ErrorType> {
    const code = (good?.typed === typed && good.coupon.code) || typed;
    const capitals = typed.toUpperCase();
    const coupon = await tickets.searchCoupons(code, publisherId());
    return coupon ?? (capitals === code ? null : tickets.searchCoupons(capitals, publisherId()));
  }

  /** Whether the code counts; else the buyer hears why not. */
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
     * Whether an order costs what the buyer expects; else they are told, and may go on without the code. One that was
     * typed only is looked up, too.
     */
    async check(isFree: boolean, patienceMs?: number): Promise<boolean> {
      const { coupon } = finding();
      const isNeeded = code().trim() && (coupon || !isFree);
      return !isNeeded || (await find(patienceMs)) || coupon === null;
    },
  };
}
