import { hasFailed, isPaid } from './payment-intent';
import type { TriedPayment } from './tried-payment';

/**
 * - "go on": it has worked, and the buyer gets its tickets
 * - "end": it has come to nothing
 * - "wait": nobody can tell, so nobody can pay for the same tickets yet
 * - "ask": it has brought no tickets so far, and the buyer decides whether to pay again
 * - "let be": they have decided that before
 */
export type Step = 'go on' | 'end' | 'wait' | 'ask' | 'let be';

/**
 * What to do about a payment that was tried. The payment provider's answer is null when nobody can ask, or has to any
 * more; `hasTickets` is null when the look for them has failed.
 */
export function nextStep(
  { paysAgain }: Pick<TriedPayment, 'paysAgain'>,
  status: string | null,
  hasTickets: boolean | null,
): Step {
  if (hasTickets || (status && isPaid(status))) return 'go on';
  if (status && hasFailed(status)) return 'end';
  if (paysAgain) return 'let be';
  return hasTickets === null ? 'wait' : 'ask';
}
