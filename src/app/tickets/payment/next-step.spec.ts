import { type Step, nextStep } from './next-step';

describe('nextStep', () => {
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
  ])(
    'for a payment that has worked: %s, and has tickets: %s, returns "%s"',
    (hasWorked, hasTickets, next, paysAgain) => {
      expect(nextStep({ paysAgain }, hasWorked, hasTickets)).toBe(next);
    },
  );
});
