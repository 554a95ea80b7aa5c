import { inCallOrder } from './in-call-order';

describe('inCallOrder', () => {
  it('lets a read wait for the slow write before it, also when one in between fails', async () => {
    const run = inCallOrder();
    let stored = 'old';
    const write = () => new Promise<void>((resolve) => setTimeout(() => resolve(void (stored = 'new')), 5));

    void run(write);
    run(() => Promise.reject(new Error('refused'))).catch(() => undefined);
    expect(await run(async () => stored)).toBe('new');
  });
});
