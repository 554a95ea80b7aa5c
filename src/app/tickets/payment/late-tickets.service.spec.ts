/*
 * Runs `LateTicketsService` on fake timers with the real store and preferences, but with a stubbed
 * backend, attendance service and toast. A typical test saves a payment with `pay`, sets in `made`
 * which payments have tickets, and searches with `goOn`. It then compares the toasts, the added
 * events and the payment ids that were requested. `startApp` replaces all services but leaves the
 * saved data alone, so a second call acts as a restart of the app, or as a change of user.
 */
import { TestBed } from '@angular/core/testing';
import type { MockInstance } from 'vitest';
import { EventType } from 'app/api/enums/app-enums';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Ticket } from 'app/api/models/ticket';
import { UserService } from 'app/auth/user.service';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { LateTicketsService } from './late-tickets.service';
import type { PaidOrder } from './paid-order';
import type { PaymentIntent } from './payment-intent';
import { simulateClient } from './simulated-client';
import { TriedPaymentsService } from './tried-payments.service';

const tuesday = { id: 'tuesday', startDate: '2026-05-26T20:00', endDate: '2026-05-26T22:00' };
const price = { price: 5, currency: { code: 'ZAR' } };
const quizTicket = { eventType: EventType.REPEAT, repeatEvent: { title: 'Quiz' }, price };
const jazzTicket = { eventType: EventType.DEFAULT, event: { title: 'Jazz' }, price };
const day = 24 * 60 * 60 * 1000;

describe('LateTicketsService', () => {
  const addUserToEvent = vi.fn();
  const trackEvent = vi.fn();
  const showToast = vi.fn((_message: string, _options: { header?: string }) => Promise.resolve());
  /** The payments whose tickets the backend has created. */
  let made: string[];
  let claimed: Ticket[];
  let isHidden: MockInstance<() => boolean>;
  let asked: string[];
  let store: StoreService;
  let tried: TriedPaymentsService;

  const told = () => showToast.mock.calls.map(([message, { header }]) => [header, message]);

  function startApp(user = 'ann'): void {
    const send = async (document: string, { id, paymentIntentId }: Record<string, string>) => {
      // Takes the first word after the first brace of the query, which is the name of the
      // requested field, and answers by that name.
      const [, field] = /{\s*(\w+)/.exec(document)!;
      if (field === 'listUserTickets') return { data: { [field]: { items: claimed } } };
      // Any other query, such as the one for an event, gets an object with just the requested id.
      if (field !== 'listTicketsByPaymentIntent') return { data: { [field]: { id } } };
      asked.push(paymentIntentId);
      const ticket = paymentIntentId === 'pi_quiz' ? quizTicket : jazzTicket;
      return { data: { [field]: { items: made.includes(paymentIntentId) ? [ticket] : [] } } };
    };
    // Drops the services and with them what they hold in memory; preferences and `localStorage`
    // survive.
    TestBed.resetTestingModule().configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: AnalyticsService, useValue: { trackEvent, trackFbEvent: vi.fn() } },
        { provide: AttendanceService, useValue: { addUserToEvent } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: UserService, useValue: { addUserTickets: vi.fn() } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: user });
    tried = TestBed.inject(TriedPaymentsService);
  }

  // Leaves behind a payment that succeeded and that the buyer knows is paid, but whose tickets
  // haven't been seen yet.
  async function pay(id: string, eventId: string, date?: object): Promise<void> {
    const payment = { id, eventId, date, amount: 500, keptAt: Date.now() };
    const order = { event: { id: eventId }, choice: { restore: vi.fn(), forget: vi.fn() } } as object as PaidOrder;
    await tried.attempt(payment, { id } as PaymentIntent, order, async () => ({ status: 'succeeded' }));
    await tried.note(id, 'paid');
  }

  async function goOn(eventId?: string, seconds = 1): Promise<void> {
    // The work is awaited only after the clock has moved: it may be waiting for a fake timer, and
    // awaiting it first would then never end.
    const work = TestBed.inject(LateTicketsService).goOn(eventId);
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    await work;
  }

  beforeEach(() => {
    // This also removes the mocks' return values, so the usual answer of `addUserToEvent` has to
    // be set again for each test.
    vi.resetAllMocks();
    vi.useFakeTimers();
    // Stripe answers each status request with an error, so the tests depend on the saved payments
    // and on the ticket queries.
    simulateClient({ retrievePaymentIntent: () => ({ error: { message: 'No connection' } }) });
    isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(false);
    addUserToEvent.mockResolvedValue(true);
    [made, asked] = [[], []];
    startApp();
  });

  afterEach(async () => {
    vi.useRealTimers();
    // Otherwise the next test would find the payments of this one.
    await preferences.clear();
  });

  it('announces new tickets once and adds the event, with one request per search and payment', async () => {
    await pay('pi_quiz', 'quiz', tuesday);
    await pay('pi_jazz', 'jazz');
    // After the restart, the search has only the saved payments to go by.
    startApp();
    await goOn();
    expect([told(), addUserToEvent.mock.calls, asked]).toEqual([[], [], ['pi_quiz', 'pi_jazz']]);

    made = ['pi_quiz'];
    // A search for one event must not announce the tickets of another, although those of the quiz
    // exist by now.
    await goOn('jazz');
    expect(told()).toEqual([]);
    // Both searches cover the quiz and overlap, yet they must lead to one toast, one added event
    // and one tracked purchase.
    await Promise.all([goOn(), goOn('quiz')]);
    await goOn();
    expect(told()).toEqual([['Quiz', "You've got tickets!"]]);
    // The value is the 5 from the ticket's price, not the 500 of the payment, which is in cents.
    expect(trackEvent.mock.calls).toEqual([['Purchase', { currency: 'ZAR', value: 5 }]]);
    expect(addUserToEvent).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ id: 'quiz' }), {
      silent: true,
      chosen: { occurenceId: 'tuesday', start: tuesday.startDate },
    });
  });

  it('looks for tickets automatically for an hour, and at once after a reconnect', async () => {
    await pay('pi_jazz', 'jazz');
    await goOn();
    // `splice(0)` empties the list, so each call of `looks` counts only the requests since the
    // previous call.
    const [minute, looks] = [60_000, () => asked.splice(0).length];
    await vi.advanceTimersByTimeAsync(10 * minute);
    expect(looks()).toBeGreaterThan(5);
    // Going offline and online again must cause one request within 100 ms, without waiting for the
    // next regular look.
    store.setKey('isOffline', true);
    store.setKey('isOffline', false);
    await vi.advanceTimersByTimeAsync(100);
    expect(looks()).toBe(1);
    await vi.advanceTimersByTimeAsync(60 * minute);
    // Throws away the requests made up to here, about 70 minutes after the start. The hour that
    // follows must bring none.
    looks();
    await vi.advanceTimersByTimeAsync(60 * minute);
    expect(looks()).toBe(0);
  });

  it('finds the tickets of a claim, reads the date from the ticket, and deletes the saved choice', async () => {
    const [claim, choice] = ['zelk-claim ann,na,quiz', 'unsent ann tickets for quiz'];
    await preferences.setJson(claim, { createdAt: '2026-05-20T12:00', keptAt: Date.now() });
    localStorage[choice] = '{}';
    // The saved claim has no date of the event, so the start must come from this timestamp. No
    // occurrence id is known, which is why `chosen` has it undefined.
    claimed = [{ ...quizTicket, eventStartTimestamp: Date.parse('2026-05-26T18:00Z') }];
    await goOn();
    expect(told()).toEqual([['Quiz', "You've got tickets!"]]);
    const chosen = { occurenceId: undefined, start: '2026-05-26T18:00:00.000Z' };
    expect(addUserToEvent).toHaveBeenCalledWith(expect.anything(), { silent: true, chosen });
    expect([await preferences.keys(), localStorage[choice]]).toEqual([[], undefined]);

    // An earlier version of the app has told the user about the tickets, but couldn't add the event to the user's
    // events.
    startApp();
    // `isTold` suppresses a second toast, so the count of toasts stays at 1 while the event is
    // added a second time and the claim is deleted.
    await preferences.setJson(claim, { createdAt: '2026-05-20T12:00', keptAt: Date.now(), isMade: true, isTold: true });
    await goOn();
    expect([told().length, addUserToEvent.mock.calls.length, await preferences.keys()]).toEqual([1, 2, []]);
  });

  it('lets the open order form show the tickets, instead of a toast', async () => {
    // By returning an event, the form signals that it shows the tickets itself. The event is still
    // added, but no toast appears.
    const show = vi.fn().mockReturnValue({ id: 'quiz' });
    TestBed.inject(LateTicketsService).forms.add(show);
    await pay('pi_quiz', 'quiz', tuesday);
    made = ['pi_quiz'];
    await goOn();
    expect(show.mock.calls).toMatchObject([[{ id: 'pi_quiz', eventId: 'quiz', date: tuesday, buyerKnows: 'paid' }]]);
    expect([addUserToEvent.mock.calls.length, told()]).toEqual([1, []]);
  });

  it("announces the tickets at once, and retries until the event is among the user's events", async () => {
    await pay('pi_jazz', 'jazz');
    made = ['pi_jazz'];
    addUserToEvent.mockResolvedValue(false);
    // Failed additions are tried again after a pause, so the clock moves further than the usual
    // second.
    await goOn('jazz', 7);
    expect(told()).toHaveLength(1);
    startApp();
    await goOn('jazz', 7);
    addUserToEvent.mockResolvedValue(true);
    await goOn();
    // The payment stays saved until the addition works, but the toast isn't repeated after the
    // restart.
    expect([told().length, await preferences.keys()]).toEqual([1, []]);
  });

  it('announces the tickets again after a restart if the app ended before the toast appeared', async () => {
    await pay('pi_jazz', 'jazz');
    made = ['pi_jazz'];
    addUserToEvent.mockResolvedValue(false);
    // This toast never settles, as if the app had ended before it appeared. The payment therefore
    // doesn't count as announced, and the second start shows the toast again; the third start must
    // not.
    showToast.mockReturnValueOnce(new Promise(() => undefined));
    await goOn();
    startApp();
    await goOn();
    startApp();
    await goOn();
    expect(told()).toHaveLength(2);
  });

  it("doesn't announce tickets again if two payments have added the same event at the same time", async () => {
    for (const id of (made = ['pi_1', 'pi_2'])) await pay(id, 'jazz');
    // The second addition fails once, as if the two had collided; later calls fall back to true
    // from `beforeEach`. Two toasts are right, one for each payment, and the retry must not add a
    // third.
    addUserToEvent.mockResolvedValueOnce(true).mockResolvedValueOnce(false);
    await goOn('jazz', 7);
    expect(told()).toHaveLength(2);
    await goOn();
    expect(told()).toHaveLength(2);
  });

  it.each<[who: string, change: () => unknown]>([
    ['to another user', () => startApp('ben')],
    ['after a week', () => vi.setSystemTime(Date.now() + 8 * day)],
    ['while the app is in the background', () => isHidden.mockReturnValue(true)],
    ['if the payment is finished', () => tried.forget('pi_jazz')],
  ])('announces nothing %s', async (_, change) => {
    await pay('pi_jazz', 'jazz');
    made = ['pi_jazz'];
    // The change comes after the payment but before the search, so not even a request may go out.
    change();
    await goOn();
    await goOn('jazz');
    expect([told(), addUserToEvent.mock.calls, asked]).toEqual([[], [], []]);
  });

  it('announces nothing if another user signs in before the response arrives', async () => {
    await pay('pi_jazz', 'jazz');
    made = ['pi_jazz'];
    const work = goOn();
    // Waits until the request has gone out, so that the user changes between the request and the
    // handling of its response.
    while (!asked.length) await Promise.resolve();
    store.setObject('currentUser', { id: 'ben' });
    await work;
    expect([told(), addUserToEvent.mock.calls]).toEqual([[], []]);
  });

  it('finds payments that earlier versions saved, in both of their formats', async () => {
    await goOn();
    // On the web, Capacitor's preferences keep their entries in `localStorage` under this prefix,
    // so the app reads the key as `zelk-payment ann quiz`.
    const name = 'CapacitorStorage.zelk-payment ann quiz';
    const ticketData = { selectedOccurence: tuesday, variations: [{ userNames: ['Thandi'] }] };
    localStorage[name] = JSON.stringify({ purchase: 'ann quiz', intent: { id: 'pi_quiz', amount: 500 }, ticketData });
    const event = { id: 'jazz', type: 'DEFAULT' };
    const payments = ['ann', 'ben'].map((userId) => {
      // Six days are still within the week in which tickets are looked for.
      return { paymentIntentId: `pi_${userId}`, userId, event, paidAt: Date.now() - 6 * day };
    });
    await preferences.setJson('zelk-awaited-tickets', payments);
    startApp();
    made = ['pi_quiz', 'pi_ann', 'pi_ben'];
    await goOn();
    expect(told().map(([event]) => event)).toEqual(['Quiz', 'Jazz']);
    // Ann's payments are finished and deleted. Ben's has moved from the shared list to a key of
    // its own, where it waits until he signs in.
    expect(await preferences.keys()).toEqual(['zelk-payment ben pi_ben']);
    // The old list held no amount, hence 0. `keptAt` takes over the time of payment, so the
    // conversion doesn't restart the week.
    expect(await preferences.getJson('zelk-payment ben pi_ben')).toEqual({
      id: 'pi_ben',
      eventId: 'jazz',
      amount: 0,
      keptAt: payments[1].paidAt,
    });
  });
});
