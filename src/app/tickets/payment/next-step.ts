import type { TriedPayment } from './tried-payment';

/**
 * - "await": it has worked, and its tickets will come
 * - "end": the buyer knows of its tickets, or it has come to nothing
 * - "wait": nobody can tell, so nobody can pay for the same tickets yet
 * - "ask": it has brought no tickets so far, and the buyer decides whether to pay again
 * - "let be": they have decided that before
 */
export type Step = 'await' | 'end' | 'wait' | 'ask' | 'let be';

/**
 * What to do about a payment that was tried. The payment provider tells whether it has worked, or null as long as nobody
 * can say, or has to any more; `hasTickets` is null when the look for them has failed.
 */
export function nextStep(
  { paysAgain }: Pick<TriedPayment, 'paysAgain'>,
  hasWorked: boolean | null,
  hasTickets: boolean | null,
): Step {
  if (hasTickets || hasWorked === false) return 'end';
  if (hasWorked) return 'await';
  if (paysAgain) return 'let be';
  return hasTickets === null ? 'wait' : 'ask';
}
