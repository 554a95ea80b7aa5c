/*
 * Checks what becomes of payments whose tickets arrive late, across restarts of the app.
 * `startApp` plays a restart by building new services, so a payment added earlier can be found
 * only through what was saved outside them. Tests steer the fake backend through `made`, call
 * `goOn`, and then look at the toasts and at the events added for the user.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { UserService } from 'app/auth/user.service';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { TicketService } from '../ticket.service';
import { AwaitedTicketsService } from './awaited-tickets.service';

const jazz = { id: 'jazz', type: 'DEFAULT' as const };
const quiz = { id: 'quiz', type: 'REPEAT' as const };
const tuesday = { id: 'tuesday', startDate: '2026-05-26T20:00', endDate: '2026-05-26T22:00' };
const day = 24 * 60 * 60 * 1000;

describe('a payment whose tickets had not come when the app was closed', () => {
  const addUserToEvent = vi.fn();
  const showToast = vi.fn<(message: string, options: { header?: string }) => void>();
  /** Payments whose tickets are there. */
  let made: string[];
  let store: StoreService;
  let awaited: AwaitedTicketsService;

  // Toasts since the mocks were last reset, as header and message. They add up across restarts
  // within a test.
  const told = () => showToast.mock.calls.map(([message, { header }]) => [header, message]);

  // Replaces `store` and `awaited`, so a test has to use these variables afresh after a restart.
  function startApp(user = 'ann'): void {
    // Finds the first field that the query asks for and answers under its name. `made` is read at
    // each request, so a test can let tickets arrive after the start.
    const send = async (document: string, { id, paymentIntentId }: Record<string, string>) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      const answer =
        field === 'listTicketsByPaymentIntent'
          ? { items: made.includes(paymentIntentId) ? [{}] : [] }
          : { id, title: `The ${id}` };
      return { data: { [field]: answer } };
    };
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AttendanceService, useValue: { addUserToEvent } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: TicketService, useValue: { awaited: new Set() } },
        { provide: UserService, useValue: { getUserTickets: vi.fn() } },
      ],
    });
    // The user is in the store before the service is created, so the service meets a signed-in
    // user from its start.
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: user });
    awaited = TestBed.inject(AwaitedTicketsService);
  }

  // The timers run before the work is awaited: under fake timers, awaiting first would hang at any
  // delay.
  async function goOn(eventId?: string): Promise<void> {
    const work = awaited.goOn(eventId);
    await vi.runAllTimersAsync();
    await work;
  }

  beforeEach(() => {
    // Also removes implementations and queued answers, so the default answer of `addUserToEvent`
    // has to be set after it.
    vi.resetAllMocks();
    vi.useFakeTimers();
    addUserToEvent.mockResolvedValue(true);
    made = [];
    startApp();
  });

  afterEach(async () => {
    vi.useRealTimers();
    // Keeps payments saved by one test out of the next.
    await preferences.clear();
  });

  it('leads to the tickets and to the event, once', async () => {
    awaited.add('pi_1', quiz, tuesday);
    awaited.add('pi_2', jazz);
    startApp();
    await goOn();
    expect([told(), addUserToEvent.mock.calls]).toEqual([[], []]);

    made = ['pi_1'];
    // Both calls meet the same payment at once, yet there may be only one toast. "pi_2" stays
    // silent, as its tickets are still missing.
    await Promise.all([goOn(), goOn('quiz')]);
    await goOn();
    expect(told()).toEqual([['The quiz', "You've got tickets!"]]);
    expect(addUserToEvent).toHaveBeenCalledExactlyOnceWith(
      { id: 'quiz', title: 'The quiz' },
      { silent: true, chosen: { occurenceId: 'tuesday', start: tuesday.startDate } },
    );
  });

  // Opening another event tells nothing. Only the event that was paid for brings up the reference.
  it('is named to whoever opens the event, who may be about to pay again', async () => {
    awaited.add('pi_1', jazz);
    await goOn('quiz');
    expect(told()).toEqual([]);
    await goOn('jazz');
    expect(told()).toEqual([['We are still processing your tickets', 'Your reference for this transaction is: pi_1']]);
  });

  // A false answer must keep the payment waiting, so that the next call tries again.
  it('is gone on with until the event is among those of the user', async () => {
    awaited.add('pi_1', jazz);
    made = ['pi_1'];
    addUserToEvent.mockResolvedValue(false);
    await goOn();
    expect(told()).toEqual([]);
    addUserToEvent.mockResolvedValue(true);
    await goOn();
    expect(told()).toHaveLength(1);
  });

  it('isn’t told another day because a second one for the event was adding that at the same time', async () => {
    for (const id of (made = ['pi_1', 'pi_2'])) awaited.add(id, jazz);
    // Only the first two answers are queued. A third call would get true again, so a payment still
    // kept would show up as a third toast.
    addUserToEvent.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
    await goOn();
    expect(told()).toHaveLength(2);
    await goOn();
    expect(told()).toHaveLength(2);
  });

  // Eight days are just past the limit of a week. In the last case `attend` adds the event itself,
  // so that call is cleared before counting.
  it.each([
    ['another user', () => startApp('ben')],
    ['anybody after a week', () => vi.setSystemTime(Date.now() + 8 * day)],
    [
      'a buyer who has got the tickets',
      () => awaited.attend(jazz, null, 'pi_1').then(() => addUserToEvent.mockClear()),
    ],
  ])('is nothing to %s', async (_, change) => {
    awaited.add('pi_1', jazz);
    made = ['pi_1'];
    // Lets work begun by `add` finish before the situation changes.
    await vi.runAllTimersAsync();
    await change();
    await goOn();
    await goOn('jazz');
    expect([told(), addUserToEvent.mock.calls]).toEqual([[], []]);
  });
});
