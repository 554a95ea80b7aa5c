import { TestBed } from '@angular/core/testing';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RemovalService } from './removal.service';

const unanswered = 'No answer yet. If it has worked, it leaves your list.';
const after = <T>(seconds: number, answer: T) =>
  new Promise<T>((resolve) => setTimeout(() => resolve(answer), 1000 * seconds));

describe('a removal', () => {
  const showToast = vi.fn<(message: string) => void>();
  const takeFromList = vi.fn();

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    TestBed.configureTestingModule({ providers: [{ provide: FeedbackService, useValue: { showToast } }] });
  });

  afterEach(() => vi.useRealTimers());

  it.each<{
    name: string;
    isOffline?: boolean;
    /** In seconds. */
    beforeTakes?: number;
    answer: unknown;
    answerTakes?: number;
    /** When the backend has removed the record, if ever. */
    goneAfter?: number;
    outcome: string | null;
    waits: number;
    isSent?: boolean;
    leavesList: boolean;
  }>([
    { name: 'is done', answer: {}, outcome: null, waits: 0, leavesList: true },
    { name: 'is refused', answer: 'ERROR', outcome: 'ERROR', waits: 0, leavesList: false },
    { name: 'was done before', answer: 'ERROR', goneAfter: 0, outcome: null, waits: 0, leavesList: true },
    {
      name: 'works, but the answer gets lost',
      answer: 'NETWORK',
      goneAfter: 0,
      outcome: null,
      waits: 0,
      leavesList: true,
    },
    {
      name: 'works only after the answer got lost',
      answer: 'NETWORK',
      goneAfter: 5,
      outcome: 'NETWORK',
      waits: 0,
      leavesList: true,
    },
    { name: 'gets lost', answer: 'NETWORK', outcome: 'NETWORK', waits: 0, leavesList: false },
    { name: 'is tried offline', isOffline: true, answer: 'NETWORK', outcome: 'ERROR', waits: 0, leavesList: false },
    { name: 'is answered late', answer: {}, answerTakes: 20, outcome: 'NETWORK', waits: 15, leavesList: true },
    { name: 'is refused late', answer: 'ERROR', answerTakes: 20, outcome: 'NETWORK', waits: 15, leavesList: false },
    {
      name: 'is never sent, because the step before gets no answer',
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
        before: () => after(beforeTakes, 'NETWORK'),
        send,
        isGone: async () => Date.now() - startedAt >= 1000 * goneAfter,
        takeFromList,
      })
      .finally(() => (endedAt = Date.now()));
    await vi.runAllTimersAsync();
    expect(await removing).toBe(example.outcome);
    expect((endedAt - startedAt) / 1000).toBe(example.waits);
    expect(send).toHaveBeenCalledTimes(isSent ? 1 : 0);
    expect(takeFromList).toHaveBeenCalledTimes(example.leavesList ? 1 : 0);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(example.outcome === 'NETWORK' ? [unanswered] : []);
  });
});
