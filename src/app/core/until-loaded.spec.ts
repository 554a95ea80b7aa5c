/*
 * Each test starts after ten minutes of failed loads, with the retry loop still waiting.
 */
import { untilLoaded } from './until-loaded';

describe('untilLoaded', () => {
  const load = vi.fn<() => Promise<string>>();

  beforeEach(async () => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    load.mockReset().mockRejectedValue(new TypeError('Failed to fetch'));
    void untilLoaded(load);
    // The tries fall at 0, 2, 6, 14 and 30 s, then every 30 s. The last failure is at 600 s, so
    // the next try is due at 630 s.
    await vi.advanceTimersByTimeAsync(600_000);
    load.mockReset().mockResolvedValue('code');
  });
  afterEach(() => vi.useRealTimers());

  it('loads the code at most 30 s after the end of a long outage', async () => {
    await vi.advanceTimersByTimeAsync(30_000);
    expect(load).toHaveBeenCalledOnce();
  });

  it('loads the code as soon as the device is online', async () => {
    dispatchEvent(new Event('online'));
    await vi.advanceTimersByTimeAsync(0);
    expect(load).toHaveBeenCalledOnce();
  });
});
