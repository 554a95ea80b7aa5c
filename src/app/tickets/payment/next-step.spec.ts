import { type Step, nextStep } from './next-step';

describe('a payment that was tried', () => {
  it.each<[status: string | null, hasTickets: boolean | null, next: Step, paysAgain?: boolean]>([
    [null, true, 'go on'],
    [null, true, 'go on', true],
    ['succeeded', false, 'go on'],
    ['processing', null, 'go on'],
    ['requires_payment_method', false, 'end'],
    ['canceled', null, 'end', true],
    // The bank may still be asking.
    ['requires_action', false, 'ask'],
    ['requires_action', null, 'wait'],
    [null, false, 'ask'],
    [null, null, 'wait'],
    [null, false, 'let be', true],
    [null, null, 'let be', true],
  ])('with the state %s and tickets %s: %s', (status, hasTickets, next, paysAgain) => {
    expect(nextStep({ paysAgain }, status, hasTickets)).toBe(next);
  });
});
