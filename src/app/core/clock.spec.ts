import { computed } from '@angular/core';
import { now } from './clock';

describe('the clock', () => {
  const setHidden = (hidden: boolean) => {
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden);
    document.dispatchEvent(new Event('visibilitychange'));
  };

  beforeEach(() => vi.useFakeTimers({ now: new Date('2026-03-03T08:59:30') }));
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('goes on with each full minute on view, and at once when the user comes back', () => {
    const shown = computed(() => now().toTimeString().slice(0, 5));
    setHidden(false);
    expect(shown()).toBe('08:59');
    vi.advanceTimersByTime(31_000);
    expect(shown()).toBe('09:00');
    vi.advanceTimersByTime(60_000);
    expect(shown()).toBe('09:01');

    setHidden(true);
    expect(vi.getTimerCount()).toBe(0);
    vi.setSystemTime(new Date('2026-03-04T07:10'));
    setHidden(false);
    expect(shown()).toBe('07:10');
  });
});
