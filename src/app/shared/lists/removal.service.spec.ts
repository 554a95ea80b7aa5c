/*
 * Tests `RemovalService.remove` with a table of cases, each describing how the backend behaves and
 * what the caller, the list and the user should get. Fake timers also drive `Date.now()`, so
 * delays of many seconds pass at once and can still be measured exactly. The `FeedbackService` is
 * replaced to record its toasts.
 */
import { TestBed } from '@angular/core/testing';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RemovalService } from './removal.service';

const unanswered = 'No answer yet. If it has worked, it leaves your list.';
const after = <T>(seconds: number, answer: T) =>
  new Promise<T>((resolve) => setTimeout(() => resolve(answer), 1000 * seconds));

describe('RemovalService', () => {
  const showToast = vi.fn<(message: string) => void>();
  const takeFromList = vi.fn();

  beforeEach(() => {
    // Both mocks are shared by all cases, so their calls have to be cleared.
    vi.resetAllMocks();
    vi.useFakeTimers();
    TestBed.configureTestingModule({ providers: [{ provide: FeedbackService, useValue: { showToast } }] });
  });

  afterEach(() => vi.useRealTimers());

  it.each<{
    name: string;
    isOffline?: boolean;
    /** Duration in seconds of the request that is sent before the removal. */
    beforeTakes?: number;
    answer: unknown;
    answerTakes?: number;
    /** Seconds after which the backend has removed the record; by default, it never does. */
    goneAfter?: number;
    outcome: string | null;
    /**
     * Seconds until `remove` resolves. With an answer after 20 seconds it is 15, because `remove`
     * stops waiting before the answer arrives.
     */
    waits: number;
    isSent?: boolean;
    leavesList: boolean;
  }>([
    { name: 'returns null after a successful removal', answer: {}, outcome: null, waits: 0, leavesList: true },
    { name: 'returns "ERROR" if the backend refuses', answer: 'ERROR', outcome: 'ERROR', waits: 0, leavesList: false },
    {
      name: 'returns null if already removed',
      answer: 'ERROR',
      goneAfter: 0,
      outcome: null,
      waits: 0,
      leavesList: true,
    },
    {
      name: 'returns null if the response is lost',
      answer: 'NETWORK',
      goneAfter: 0,
      outcome: null,
      waits: 0,
      leavesList: true,
    },
    {
      name: 'updates the list after a late removal',
      answer: 'NETWORK',
      goneAfter: 5,
      outcome: 'NETWORK',
      waits: 0,
      leavesList: true,
    },
    {
      name: 'returns "NETWORK" for a lost request',
      answer: 'NETWORK',
      outcome: 'NETWORK',
      waits: 0,
      leavesList: false,
    },
    { name: 'fails while offline', isOffline: true, answer: 'NETWORK', outcome: 'ERROR', waits: 0, leavesList: false },
    {
      name: 'updates the list after a late response',
      answer: {},
      answerTakes: 20,
      outcome: 'NETWORK',
      waits: 15,
      leavesList: true,
    },
    {
      name: 'keeps the record after a late refusal',
      answer: 'ERROR',
      answerTakes: 20,
      outcome: 'NETWORK',
      waits: 15,
      leavesList: false,
    },
    {
      name: 'sends nothing if the step before hangs',
      beforeTakes: 20,
      answer: {},
      outcome: 'ERROR',
      waits: 15,
      isSent: false,
      leavesList: false,
    },
  ])('$name', async (example) => {
    const {
      isOffline = false,
      beforeTakes = 0,
      answer,
      answerTakes = 0,
      goneAfter = Infinity,
      isSent = true,
    } = example;
    TestBed.inject(StoreService).setKey('isOffline', isOffline);
    const startedAt = Date.now();
    const send = vi.fn(() => after(answerTakes, answer));
    let endedAt = 0;
    const removing = TestBed.inject(RemovalService)
      .remove({
        // Answers with a failure in each case, which shows that the removal goes on regardless.
        before: () => after(beforeTakes, 'NETWORK'),
        send,
        // With `goneAfter` 0 this is true at the first check; with 5 the first check fails and a
        // later one in the background succeeds; with `Infinity` it stays false.
        isGone: async () => Date.now() - startedAt >= 1000 * goneAfter,
        takeFromList,
      })
      .finally(() => (endedAt = Date.now()));
    // Runs on past the end of `remove`, so that late answers and background checks can still reach
    // `takeFromList` before the assertions.
    await vi.runAllTimersAsync();
    expect(await removing).toBe(example.outcome);
    // `endedAt` was noted when `remove` settled, as the clock may have moved further since then.
    expect((endedAt - startedAt) / 1000).toBe(example.waits);
    expect(send).toHaveBeenCalledTimes(isSent ? 1 : 0);
    expect(takeFromList).toHaveBeenCalledTimes(example.leavesList ? 1 : 0);
    // Only an unknown outcome shows a toast; for "ERROR", telling the user is left to the caller.
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(example.outcome === 'NETWORK' ? [unanswered] : []);
  });
});
