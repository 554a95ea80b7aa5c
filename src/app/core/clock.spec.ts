/*
 * Checks that the shared time moves on at full minutes while the page is visible, and catches up
 * when it becomes visible again.
 */
import { computed } from '@angular/core';
import { now } from './clock';

describe('now', () => {
  const setHidden = (hidden: boolean) => {
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden);
    document.dispatchEvent(new Event('visibilitychange'));
  };

  beforeEach(() => vi.useFakeTimers({ now: new Date('2026-03-03T08:59:30') }));
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('updates at each full minute while the app is visible, and as soon as the user returns', () => {
    const shown = computed(() => now().toTimeString().slice(0, 5));
    setHidden(false);
    expect(shown()).toBe('08:59');
    // From 08:59:30, 31 seconds pass the full minute at 09:00:00.
    vi.advanceTimersByTime(31_000);
    expect(shown()).toBe('09:00');
    vi.advanceTimersByTime(60_000);
    expect(shown()).toBe('09:01');

    setHidden(true);
    // No timer may run while hidden, so only the visibilitychange event can bring the new time.
    expect(vi.getTimerCount()).toBe(0);
    vi.setSystemTime(new Date('2026-03-04T07:10'));
    setHidden(false);
    expect(shown()).toBe('07:10');
  });
});
