/*
 * Checks the times at which `injectRetry` loads again, on a fake clock. The load of most tests
 * fails each time: it notes the second in `tries` and reports the next failure, so one first
 * failure sets off a whole chain. The tests then disturb this chain with responses, failed
 * requests, a return to the app or a change of `isOffline`, and compare the seconds.
 */
import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import { reach } from 'app/api/reach';
import { StoreService } from '../store/store.service';
import { injectRetry } from './retry';

describe('injectRetry', () => {
  let start: number;
  /** The times of the retries, in seconds since the first failure. */
  let tries: number[];
  let retryLater: (failure?: ErrorType) => void;

  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  const ask = (answer: () => Promise<unknown>) => reach(answer).catch(() => undefined);
  const getNoAnswer = () => ask(() => Promise.reject(new Error('No answer')));
  const getAnswer = () => ask(async () => 'An answer');
  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));

  beforeEach(async () => {
    vi.useFakeTimers();
    // Whether requests currently go unanswered is kept outside `injectRetry`, so a test that ends
    // in silence could affect the next. A response first gives each test the same start.
    await getAnswer();
    start = Date.now();
    tries = [];
    // `injectRetry` injects the store and ends with its context, so it needs an injection context.
    // The callback may use `retryLater` before it is assigned, as it first runs after a pause.
    retryLater = TestBed.runInInjectionContext(() =>
      injectRetry(() => {
        tries.push(Math.round((Date.now() - start) / 1000));
        retryLater(ErrorType.ERROR);
      }),
    );
    retryLater(ErrorType.ERROR);
  });

  afterEach(() => vi.useRealTimers());

  it('retries after longer and longer pauses, whatever other responses come', async () => {
    for (let minute = 0; minute < 9; minute++) {
      await wait(60);
      await getAnswer();
    }
    // The pauses are 10, 20, 40 and 80 seconds, then 120 each time, as twice 80 exceeds the
    // longest pause. The responses change nothing, since none of them ends a silence.
    expect(tries).toEqual([10, 30, 70, 150, 270, 390, 510]);
  });

  it.each([
    ['there is a response again', () => getNoAnswer().then(getAnswer)],
    ['the user returns to the app', async () => comeBack()],
    [
      'the phone is online again',
      async () => [true, false].forEach((is) => TestBed.inject(StoreService).setKey('isOffline', is)),
    ],
  ])('retries once %s, and starts again with short pauses', async (_, happens) => {
    // The last retry was at 70 and the next is due at 150. More than 10 seconds have passed since
    // 70, so the event triggers a retry at once, at 100. Pauses of 10 and 20 seconds follow.
    await wait(100);
    await happens();
    await wait(40);
    expect(tries).toEqual([10, 30, 70, 100, 110, 130]);
  });

  it('retries often while there are no responses, since only a retry shows when the connection is back', async () => {
    await wait(75);
    await getNoAnswer();
    await wait(100);
    // The silence doesn't shorten the pause that is already running, so the retry at 150 stays.
    // The failure after it finds no responses and sets the pause back to 10 seconds, as does the
    // next.
    expect(tries).toEqual([10, 30, 70, 150, 160, 170]);
  });

  it('makes longer and longer pauses while the phone is offline, since the phone reports when that ends', async () => {
    TestBed.inject(StoreService).setKey('isOffline', true);
    await getNoAnswer();
    await wait(300);
    expect(tries).toEqual([10, 30, 70, 150, 270]);
  });

  it('does not retry at each change of an unstable connection', async () => {
    await wait(30);
    for (let second = 0; second < 15; second++) {
      await getNoAnswer();
      await getAnswer();
      await wait(1);
    }
    // Each return of the connection restarts the wait, but always until 10 seconds after the retry
    // at 30. So 15 changes bring only the one retry at 40, instead of the one due at 70.
    expect(tries).toEqual([10, 30, 40]);
  });

  it('starts again with a short pause when a later load fails', async () => {
    const load = vi.fn();
    const loadLater = TestBed.runInInjectionContext(() => injectRetry(load));
    for (const pause of [10, 20]) {
      loadLater(ErrorType.ERROR);
      await wait(pause);
    }
    // After two loads the next pause would be 40 seconds. More than 60 seconds without a load make
    // the next failure count as new, so 10 seconds are enough for the third.
    await wait(61);
    loadLater(ErrorType.ERROR);
    await wait(10);
    expect(load).toHaveBeenCalledTimes(3);
  });

  it('does not retry if the record belongs to another user', async () => {
    const load = vi.fn();
    TestBed.runInInjectionContext(() => injectRetry(load))(ErrorType.FOREIGN);
    await wait(300);
    expect(load).not.toHaveBeenCalled();
  });
});
