/*
 * Checks `nextStep` against a table of payment results, ticket search results and the step
 * expected for each combination. No services are needed, because the function decides from its
 * arguments alone.
 */
import { type Step, nextStep } from './next-step';

describe('nextStep', () => {
  // The fifth column is undefined where a row omits it, which counts as not paying again. False in
  // `hasTickets` means that the search found nothing, null that it failed: with an unknown
  // outcome, these give 'ask' and 'unknown'.
  it.each<[name: string, hasWorked: boolean | null, hasTickets: boolean | null, next: Step, paysAgain?: boolean]>([
    ['ends if there are tickets', null, true, 'end'],
    ['ends if there are tickets, even if the buyer pays again', null, true, 'end', true],
    ['ends if the payment has worked and there are tickets', true, true, 'end'],
    ['awaits the tickets if the payment has worked', true, false, 'paid'],
    ['awaits the tickets if the payment has worked and the search for them failed', true, null, 'paid', true],
    ['ends if the payment has failed', false, false, 'end'],
    ['ends if the payment has failed, even if the buyer pays again', false, false, 'end', true],
    ['asks the buyer if the outcome is unknown and there are no tickets', null, false, 'ask'],
    ['waits if the outcome is unknown and the search for tickets failed', null, null, 'unknown'],
    ['does nothing if the buyer pays again and there are no tickets', null, false, 'let be', true],
    ['does nothing if the buyer pays again and the search for tickets failed', null, null, 'let be', true],
  ])('%s', (_, hasWorked, hasTickets, next, paysAgain) => {
    expect(nextStep({ paysAgain }, hasWorked, hasTickets)).toBe(next);
  });
});
