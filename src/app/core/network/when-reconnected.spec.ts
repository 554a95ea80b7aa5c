import { reach } from 'app/api/reach';
import { whenReconnected } from './when-reconnected';

describe('what a bad line has kept away', () => {
  const get = vi.fn<() => Promise<boolean>>();
  const isThere = vi.fn();
  const getAnswer = () => reach(async () => 'An answer');
  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  let search: { unsubscribe(): void };

  beforeEach(() => {
    vi.useFakeTimers();
    isThere.mockReset();
    get.mockReset().mockResolvedValue(false);
    search = whenReconnected(get).subscribe(isThere);
  });

  afterEach(() => {
    search.unsubscribe();
    vi.useRealTimers();
  });

  it('is not asked for while there are no answers, and once for all answers of a start', async () => {
    await wait(60);
    expect(get).not.toHaveBeenCalled();
    for (let answer = 0; answer < 3; answer++) await getAnswer();
    await wait(1);
    expect(get).toHaveBeenCalledTimes(1);
  });

  it('is left alone after three tries: it is missing', async () => {
    for (let minute = 0; minute < 10; minute++) {
      await getAnswer();
      await wait(60);
    }
    expect([get.mock.calls.length, isThere.mock.calls.length]).toEqual([3, 0]);
  });

  it('comes at once with the connection, and is asked for no more', async () => {
    get.mockResolvedValue(true);
    for (let time = 0; time < 2; time++) {
      dispatchEvent(new Event('online'));
      await wait(60);
    }
    expect([get.mock.calls.length, isThere.mock.calls.length]).toEqual([1, 1]);
  });

  it('comes also after a connection that was lost again and again', async () => {
    for (let tunnel = 0; tunnel < 5; tunnel++) {
      dispatchEvent(new Event('online'));
      await wait(1);
    }
    get.mockResolvedValue(true);
    dispatchEvent(new Event('online'));
    await wait(1);
    expect(isThere).toHaveBeenCalledTimes(1);
  });

  it('is forgotten with whoever wanted it, also when it is on its way', async () => {
    get.mockImplementation(async () => {
      search.unsubscribe();
      return true;
    });
    dispatchEvent(new Event('online'));
    await wait(60);
    expect([get.mock.calls.length, isThere.mock.calls.length]).toEqual([1, 0]);
  });
});
