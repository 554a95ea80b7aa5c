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
 * What to do about a payment that was tried. The payment provider tells whether it has worked, or null as long as nobody
 * can say, or has to any more; `hasTickets` is null when the look for them has failed.
 */
export function nextStep(
  { paysAgain }: Pick<TriedPayment, 'paysAgain'>,
  hasWorked: boolean | null,
  hasTickets: boolean | null,
): Step {
  if (hasTickets || hasWorked) return 'go on';
  if (hasWorked === false) return 'end';
  if (paysAgain) return 'let be';
  return hasTickets === null ? 'wait' : 'ask';
}
