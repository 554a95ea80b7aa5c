import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import { reach } from 'app/api/reach';
import { launchAddress } from '../device/app';
import { StoreService } from '../store/store.service';
import { injectRetry } from './retry';

describe('what could not be loaded', () => {
  let start: number;
  /** When it was tried again, in seconds. */
  let tries: number[];
  let retryLater: (failure?: ErrorType) => void;

  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  const ask = (answer: () => Promise<unknown>) => reach(answer).catch(() => undefined);
  const getNoAnswer = () => ask(() => Promise.reject(new Error('No answer')));
  const getAnswer = () => ask(async () => 'An answer');
  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));

  /** What tells of a return has to be loaded. */
  beforeAll(() => launchAddress());

  beforeEach(async () => {
    vi.useFakeTimers();
    await getAnswer();
    start = Date.now();
    tries = [];
    retryLater = TestBed.runInInjectionContext(() =>
      injectRetry(() => {
        tries.push(Math.round((Date.now() - start) / 1000));
        retryLater(ErrorType.ERROR);
      }),
    );
    retryLater(ErrorType.ERROR);
  });

  afterEach(() => vi.useRealTimers());

  it('is tried ever more rarely, and other answers change nothing in that', async () => {
    for (let minute = 0; minute < 9; minute++) {
      await wait(60);
      await getAnswer();
    }
    expect(tries).toEqual([10, 30, 70, 150, 270, 390, 510]);
  });

  it.each([
    ['the first answer after a request that got none', () => getNoAnswer().then(getAnswer)],
    ['coming back to the app', async () => comeBack()],
    ['the connection', async () => [true, false].forEach((is) => TestBed.inject(StoreService).setKey('isOffline', is))],
  ])('comes with %s, and the pauses begin anew', async (_, happens) => {
    await wait(100);
    await happens();
    await wait(40);
    expect(tries).toEqual([10, 30, 70, 100, 110, 130]);
  });

  it('is tried often while nothing is answered: no other request may tell when the line is good again', async () => {
    await wait(75);
    await getNoAnswer();
    await wait(100);
    expect(tries).toEqual([10, 30, 70, 150, 160, 170]);
  });

  it('is tried ever more rarely while the phone is offline: it tells when that ends', async () => {
    TestBed.inject(StoreService).setKey('isOffline', true);
    await getNoAnswer();
    await wait(300);
    expect(tries).toEqual([10, 30, 70, 150, 270]);
  });

  it('is not asked for at each turn of a line that comes and goes', async () => {
    await wait(30);
    for (let second = 0; second < 15; second++) {
      await getNoAnswer();
      await getAnswer();
      await wait(1);
    }
    expect(tries).toEqual([10, 30, 40]);
  });

  it('is soon tried again when a later request has failed', async () => {
    const load = vi.fn();
    const loadLater = TestBed.runInInjectionContext(() => injectRetry(load));
    for (const pause of [10, 20]) {
      loadLater(ErrorType.ERROR);
      await wait(pause);
    }
    await wait(61);
    loadLater(ErrorType.ERROR);
    await wait(10);
    expect(load).toHaveBeenCalledTimes(3);
  });

  it('is left alone when it belongs to somebody else', async () => {
    const load = vi.fn();
    TestBed.runInInjectionContext(() => injectRetry(load))(ErrorType.FOREIGN);
    await wait(300);
    expect(load).not.toHaveBeenCalled();
  });
});
