import type { Subscription } from 'rxjs';
import { appReopened$, launchAddress } from './app';

describe('coming back to the app', () => {
  const told = vi.fn();
  let isHidden: boolean;
  let listening: Subscription;

  function go(where: 'away' | 'back'): void {
    isHidden = where === 'away';
    document.dispatchEvent(new Event('visibilitychange'));
  }

  /** What tells of it has to be loaded. */
  beforeAll(() => launchAddress());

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

  it('counts at once, and for whoever switches to and fro only every 5 seconds', () => {
    const times: number[] = [];
    for (let second = 0; second < 12; second++) {
      go('back');
      vi.advanceTimersByTime(900);
      go('away');
      vi.advanceTimersByTime(100);
      times.push(told.mock.calls.length);
    }
    expect(times).toEqual([1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 3, 3]);
    vi.advanceTimersByTime(60_000);
    expect(told).toHaveBeenCalledTimes(3);
    go('back');
    expect(told).toHaveBeenCalledTimes(4);
  });

  it('counts for whoever stays after a second return, also when the clock was put back meanwhile', () => {
    go('back');
    vi.setSystemTime(Date.now() - 3_600_000);
    go('back');
    vi.advanceTimersByTime(5000);
    expect(told).toHaveBeenCalledTimes(2);
  });
});
