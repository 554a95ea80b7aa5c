/*
 * Tests `appReopened$` on a faked clock. `go` first sets what `document.hidden` returns and then
 * fires `visibilitychange`, and `told` counts the emissions.
 */
import type { Subscription } from 'rxjs';
import { appReopened$ } from './app';

describe('appReopened$', () => {
  const told = vi.fn();
  let isHidden: boolean;
  let listening: Subscription;

  function go(where: 'away' | 'back'): void {
    isHidden = where === 'away';
    document.dispatchEvent(new Event('visibilitychange'));
  }

  beforeEach(async () => {
    vi.spyOn(document, 'hidden', 'get').mockImplementation(() => isHidden);
    vi.useFakeTimers();
    told.mockClear();
    listening = appReopened$.subscribe(told);
    await vi.advanceTimersByTimeAsync(1);
  });
  afterEach(() => {
    listening.unsubscribe();
    vi.useRealTimers();
  });

  it('emits at once, but only every 5 seconds while the user switches between apps', () => {
    const times: number[] = [];
    for (let second = 0; second < 12; second++) {
      go('back');
      vi.advanceTimersByTime(900);
      go('away');
      vi.advanceTimersByTime(100);
      times.push(told.mock.calls.length);
    }
    // The return at 0 s emits. The next four start a wait until 5 s, but leaving after 0.9 s
    // cancels it. At 5 s and 10 s no wait is left.
    expect(times).toEqual([1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 3, 3]);
    vi.advanceTimersByTime(60_000);
    expect(told).toHaveBeenCalledTimes(3);
    go('back');
    expect(told).toHaveBeenCalledTimes(4);
  });

  it('emits after a second return if the user stays, even if the clock was set back in between', () => {
    go('back');
    // The last emission now lies an hour ahead, so 3,605,000 ms would remain. The cap cuts this to
    // 5000.
    vi.setSystemTime(Date.now() - 3_600_000);
    go('back');
    vi.advanceTimersByTime(5000);
    expect(told).toHaveBeenCalledTimes(2);
  });
});
