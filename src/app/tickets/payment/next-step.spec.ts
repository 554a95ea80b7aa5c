import { type Step, nextStep } from './next-step';

describe('a payment that was tried', () => {
  it.each<[hasWorked: boolean | null, hasTickets: boolean | null, next: Step, paysAgain?: boolean]>([
    [null, true, 'end'],
    [null, true, 'end', true],
    [true, true, 'end'],
    [true, false, 'await'],
    [true, null, 'await', true],
    [false, false, 'end'],
    [false, false, 'end', true],
    [null, false, 'ask'],
    [null, null, 'wait'],
    [null, false, 'let be', true],
    [null, null, 'let be', true],
  ])('that has worked: %s, and has tickets: %s: %s', (hasWorked, hasTickets, next, paysAgain) => {
    expect(nextStep({ paysAgain }, hasWorked, hasTickets)).toBe(next);
  });
});
