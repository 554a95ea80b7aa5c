/*
 * Checks when `whenReconnected` calls `get` again and when it gives up, on a fake clock. Before
 * each test a request fails, so the search starts in silence and only a response or the window's
 * `online` event can set off a try. `get` reports failure unless a test says otherwise, and
 * `isThere` counts what the search emits. The inner group starts after a response instead, which
 * lets tries happen without further requests.
 */
import { reach } from 'app/api/reach';
import { whenReconnected } from './when-reconnected';

describe('whenReconnected', () => {
  const get = vi.fn<() => Promise<boolean>>();
  const isThere = vi.fn();
  const getAnswer = () => reach(async () => 'An answer');
  const getNoAnswer = () => reach(() => Promise.reject(new Error('No answer'))).catch(() => undefined);
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  let search: { unsubscribe(): void };

  beforeEach(async () => {
    vi.useFakeTimers();
    await getNoAnswer();
    isThere.mockReset();
    get.mockReset().mockResolvedValue(false);
    search = whenReconnected(get).subscribe(isThere);
  });

  // The search listens to the window, so one left open would react to the `online` events of later
  // tests.
  afterEach(() => {
    search.unsubscribe();
    vi.useRealTimers();
  });

  it('does not try before there is a response, and tries once for several responses in a row', async () => {
    await wait(60);
    expect(get).not.toHaveBeenCalled();
    // The first pause is long over, so the first response triggers a try at once. The other two
    // fall into the second pause of 10 seconds, and the test ends before that is over.
    for (let answer = 0; answer < 3; answer++) await getAnswer();
    await wait(1);
    expect(get).toHaveBeenCalledTimes(1);
  });

  it('gives up after three tries, since the file is missing', async () => {
    for (let minute = 0; minute < 10; minute++) {
      await getAnswer();
      await wait(60);
    }
    expect([get.mock.calls.length, isThere.mock.calls.length]).toEqual([3, 0]);
  });

  describe('if the last request got a response, and the page sends no more', () => {
    beforeEach(async () => {
      // The search is replaced after the response, so the new one sees no response itself, only
      // that there is no silence.
      search.unsubscribe();
      await getAnswer();
      search = whenReconnected(get).subscribe(isThere);
    });

    it('tries three times, after longer and longer pauses', async () => {
      const start = Date.now();
      const tries: number[] = [];
      // `push` returns the new length, which is never below 0, so this notes the time and reports
      // a failed download.
      get.mockImplementation(async () => tries.push((Date.now() - start) / 1000) < 0);
      await wait(3600);
      // Without a response, each try waits five times its pause: 5 × 2, 5 × 10 and 5 × 60 seconds,
      // each counted from the try before.
      expect(tries).toEqual([10, 60, 360]);
    });

    it('saves its tries for the next response once a request fails', async () => {
      await wait(10);
      await getNoAnswer();
      // The second try would be due 50 seconds after the first, but is skipped in the silence and
      // stays available. Its own pause has passed by the time the response comes, so it then
      // starts without delay.
      await wait(3600);
      expect(get).toHaveBeenCalledTimes(1);
      await getAnswer();
      await wait(0);
      expect(get).toHaveBeenCalledTimes(2);
    });
  });

  it('tries as soon as the device is online, and stops after a success', async () => {
    get.mockResolvedValue(true);
    for (let time = 0; time < 2; time++) {
      dispatchEvent(new Event('online'));
      await wait(60);
    }
    // The second `online` event finds no listener, since the search completes with its first
    // success.
    expect([get.mock.calls.length, isThere.mock.calls.length]).toEqual([1, 1]);
  });

  // Tries after an `online` event don't count towards the three that follow responses, so five
  // failures leave the sixth event its try.
  it('still tries after the connection was lost several times', async () => {
    for (let tunnel = 0; tunnel < 5; tunnel++) {
      dispatchEvent(new Event('online'));
      await wait(1);
    }
    get.mockResolvedValue(true);
    dispatchEvent(new Event('online'));
    await wait(1);
    expect(isThere).toHaveBeenCalledTimes(1);
  });

  it('emits nothing after it is unsubscribed, even if a try is under way', async () => {
    get.mockImplementation(async () => {
      search.unsubscribe();
      return true;
    });
    dispatchEvent(new Event('online'));
    await wait(60);
    expect([get.mock.calls.length, isThere.mock.calls.length]).toEqual([1, 0]);
  });
});
