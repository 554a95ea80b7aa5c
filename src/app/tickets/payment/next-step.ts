import type { TriedPayment } from './tried-payment';

/**
 * The next step for an earlier payment for the same tickets:
 * - "paid": show that the payment has worked and that its tickets will arrive soon.
 * - "unknown": don't let the buyer order again yet, because the outcome is unknown.
 * - "ask": ask the buyer whether to pay again, because no tickets have been created so far.
 * - "let be": do nothing, because the buyer doesn't wait for this payment.
 * - "end": do nothing, because the tickets have been created or the payment has failed.
 */
export type Step = 'paid' | 'end' | 'unknown' | 'ask' | 'let be';

/**
 * Returns what to do about an earlier payment. `hasWorked` is the payment provider's result, and null if that is
 * unknown or no longer matters. `hasTickets` tells whether the payment's tickets were found, and is null if the search
 * has failed.
 */
export function nextStep(
  { paysAgain }: Pick<TriedPayment, 'paysAgain'>,
  hasWorked: boolean | null,
  hasTickets: boolean | null,
): Step {
  if (hasTickets || hasWorked === false) return 'end';
  if (hasWorked) return 'paid';
  if (paysAgain) return 'let be';
  return hasTickets === null ? 'unknown' : 'ask';
}
