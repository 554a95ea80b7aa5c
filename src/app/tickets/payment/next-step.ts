import type { TriedPayment } from './tried-payment';

/**
 * The next step for an earlier payment for the same tickets:
 * - "await": the payment has worked, so wait for its tickets
 * - "end": nothing, because its tickets are there or the payment has failed
 * - "wait": the outcome is unknown, so the buyer can't pay for the same tickets yet
 * - "ask": there are no tickets so far, so ask the buyer whether to pay again
 * - "let be": nothing, because the buyer has already chosen to pay again
 */
export type Step = 'await' | 'end' | 'wait' | 'ask' | 'let be';

/**
 * Returns what to do about an earlier payment. `hasWorked` comes from the payment provider; null if it is unknown or
 * no longer matters. `hasTickets` is null if the search for them has failed.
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
