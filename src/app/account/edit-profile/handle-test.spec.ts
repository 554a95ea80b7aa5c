/*
 * Drives injectHandleTest with a writable signal and fake timers. The mocked look-up leaves its
 * promises open, so the test itself decides when and in which order the responses arrive.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SocialHandlesService } from 'app/core/utils/social-handles.service';
import { injectHandleTest } from './handle-test';

describe('injectHandleTest', () => {
  const answers: Record<string, (isTaken: boolean) => void> = {};
  const checkIfInstagramHandleUnavailable = vi.fn(
    (handle: string) => new Promise<boolean>((resolve) => (answers[handle] = resolve)),
  );
  const handle = signal('');

  beforeEach(() => {
    vi.useFakeTimers();
    handle.set('');
    checkIfInstagramHandleUnavailable.mockClear();
    TestBed.configureTestingModule({
      providers: [{ provide: SocialHandlesService, useValue: { checkIfInstagramHandleUnavailable } }],
    });
  });

  afterEach(() => vi.useRealTimers());

  async function type(text: string, milliseconds = 800): Promise<void> {
    handle.set(text);
    // Runs the effect now, so that its 800 ms timer starts before the clock moves.
    TestBed.tick();
    await vi.advanceTimersByTimeAsync(milliseconds);
  }

  async function answer(asked: string, isTaken: boolean): Promise<void> {
    answers[asked](isTaken);
    await vi.advanceTimersByTimeAsync(0);
  }

  it('debounces the typing, and ignores responses for an earlier handle', async () => {
    const test = TestBed.runInInjectionContext(() => injectHandleTest(handle));
    // One millisecond short of the pause, so "an" is never sent.
    await type('an', 799);
    await type('ann');
    expect(checkIfInstagramHandleUnavailable.mock.calls).toEqual([['ann']]);

    await type('anna');
    await answer('anna', false);
    // This late response says "taken", but the field holds "anna" by now, so it must change
    // nothing.
    await answer('ann', true);
    expect([test.isTesting(), test.isTaken()]).toEqual([false, false]);

    // The ignored response wasn't kept, so "ann" is looked up again.
    await type('ann');
    expect([test.isTesting(), test.isTaken()]).toEqual([true, false]);
    await answer('ann', true);
    expect([test.isTesting(), test.isTaken()]).toEqual([false, true]);

    // Both flags are false at once, although the last tested handle was taken.
    await type('');
    expect([test.isTesting(), test.isTaken()]).toEqual([false, false]);
  });
});
