/*
 * Checks that queued operations keep their call order, and that a rejected one doesn't block the
 * next.
 */
import { inCallOrder } from './in-call-order';

describe('inCallOrder', () => {
  it('runs a read after the slow write before it, even if an operation in between fails', async () => {
    const run = inCallOrder();
    let stored = 'old';
    // Stores the value only after 5 ms, so a read that didn't wait would return "old".
    const write = () => new Promise<void>((resolve) => setTimeout(() => resolve(void (stored = 'new')), 5));

    void run(write);
    run(() => Promise.reject(new Error('refused'))).catch(() => undefined);
    expect(await run(async () => stored)).toBe('new');
  });
});
