/*
 * Runs the payment service together with the real store, the record of tried payments and the
 * search for late tickets, and replaces the backend, the payment provider and the user interface
 * around them. A test usually prepares a payment with `order`, charges it with `pay` or a mocked
 * payment sheet, and then asks `checkEarlierPayments` what a new order for the same date would
 * lead to. `provider` scripts the payment provider and `answers` the backend; both are read at
 * each call, so a test can change them midway. `startApp` can be called again within a test to act
 * as a restart: the services are new, but the saved preferences stay.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { cardPayment } from 'app/core/device/card-payment';
import { UserService } from 'app/auth/user.service';
import { preferences } from 'app/core/device/preferences';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { LateTicketsService } from './late-tickets.service';
import { type Step } from './next-step';
import type { PaidOrder } from './paid-order';
import { simulateClient } from './simulated-client';
import { StripeService } from './stripe.service';
import { TriedPaymentsService } from './tried-payments.service';

/**
 * How one attempt to confirm a payment ends. An object is a real response; 'lost' rejects, 'cut
 * off' resolves with a connection error, and 'none' stays pending forever, so the app has to
 * handle each kind of failure separately.
 */
type Answer = { status: string } | { error: string } | 'lost' | 'cut off' | 'none';

/** Mocks the payment provider's client: returns `answers` one by one, and each payment's state from `states`. */
const provider = { answers: [] as Answer[], states: {} as Record<string, string>, isReachable: true };

/**
 * Registered when the module loads, before any service asks for a client. The returned object is
 * the one that the app calls, so a test can spy on its functions.
 */
const client = simulateClient({
  async confirmCardPayment(secret: string) {
    // Each call uses up one answer, so a payment that needs a confirmation by the card's owner
    // takes two. Give an answer for every expected call: with an empty list, the `in` check below
    // throws a TypeError.
    const answer = provider.answers.shift()!;
    if (answer === 'lost') throw new Error('No connection');
    if (answer === 'cut off') return { error: { type: 'api_connection_error', message: 'No connection' } };
    if (answer === 'none') return new Promise(() => undefined);
    if (!('error' in answer)) return { paymentIntent: answer };
    // A refusal also carries the payment's current state. That is how a refused second attempt can
    // reveal that the payment had already succeeded.
    const status = provider.states[secret] ?? 'requires_payment_method';
    return { error: { message: answer.error, payment_intent: { status } } };
  },
  // Reports an unreachable provider as a returned error and doesn't throw, unlike the answer
  // 'lost' above.
  async retrievePaymentIntent(secret: string) {
    if (!provider.isReachable) return { error: { message: 'No connection' } };
    return { paymentIntent: { status: provider.states[secret] ?? 'requires_payment_method' } };
  },
});

const minute = 60_000;
const friday = { id: 'friday', startDate: '2026-05-29T20:00', endDate: '2026-05-29T22:00' };
/**
 * The name is here so that a test can check that it isn't written to the device's storage.
 */
const tickets = { selectedOccurence: friday, variations: [{ id: 'standing', userNames: ['Thandi'] }] };

describe('StripeService', () => {
  const showToast = vi.fn((_message: string, _options?: object) => Promise.resolve());
  // Stands for the buyer's kept choice of tickets. The tests count the calls of `restore` to see
  // whether the app considers an attempt as certainly not charged.
  const choice = { restore: vi.fn(), forget: vi.fn() };
  // The backend's answers by GraphQL field. A field without an entry gets an empty object, or a
  // new payment if it is the one that creates payments.
  let answers: Record<string, unknown>;
  let calls: string[];
  // The number of payments created by default. It is part of their ids and secrets: the first is
  // `pi_1` with `secret_1`.
  let intents: number;
  let late: LateTicketsService;
  let store: StoreService;
  let stripe: StripeService;
  let tried: TriedPaymentsService;

  // The order matters: the mocks are reset before `startApp` stubs `goOn`, or that stub would be
  // lost, and the timers are faked before any service can start one.
  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    // Changes the object in place, because the client's functions above hold on to this same
    // object.
    Object.assign(provider, { answers: [], states: {}, isReachable: true });
    [answers, calls, intents] = [{}, [], 0];
    startApp();
  });

  // Payments saved by one test would otherwise turn up as earlier payments in the next. The real
  // timers come back first, so that clearing can't depend on a clock that nobody advances.
  afterEach(async () => {
    vi.useRealTimers();
    await preferences.clear();
  });

  function startApp(): void {
    const send = async (document: string) => {
      // Takes the first word after an opening brace, which is the requested field: `query {
      // getEvent(id: 1) { id } }` gives `getEvent`.
      const [, field] = /{\s*(\w+)/.exec(document)!;
      calls.push(field);
      // A function, so that the count rises only if the default is used. A test that supplies its
      // own answer leaves the next number free.
      const next = () => JSON.stringify({ id: `pi_${++intents}`, client_secret: `secret_${intents}`, amount: 500 });
      const answer = answers[field] ?? (field === 'stripeCreatePaymentIntent' ? next() : {});
      // The answer may be a promise, with which a test can hold back a response.
      return { data: { [field]: await answer } };
    };
    // Discards the services with all they keep in memory. Without this, a second call within a
    // test wouldn't act as a restart.
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: AttendanceService, useValue: { addUserToEvent: async () => false } },
        { provide: UserService, useValue: { addUserTickets: vi.fn() } },
      ],
    });
    late = TestBed.inject(LateTicketsService);
    // These tests don't wait for the automatic search for tickets.
    vi.spyOn(late, 'goOn').mockResolvedValue();
    store = TestBed.inject(StoreService);
    // Payments are saved under the user's id, as in `zelk-payment ann pi_1`, so the same user must
    // be signed in after a restart to find them.
    store.setObject('currentUser', { id: 'ann' });
    stripe = TestBed.inject(StripeService);
    tried = TestBed.inject(TriedPaymentsService);
  }

  /** Runs all timers, so that the pauses between retries pass. */
  async function settled<T>(work: Promise<T>): Promise<T> {
    // The work has already begun when it is passed in. Running the timers also moves the mocked
    // clock, so time passes between two steps of a test even if it doesn't advance the clock
    // itself.
    await vi.runAllTimersAsync();
    return work;
  }

  /** Returns what the app does about each earlier payment when the buyer orders tickets for this date again. */
  async function checkEarlierPayments(date = friday.id): Promise<Step[]> {
    // The event id must match the default of `order`. The result has one step for each payment
    // found, and is empty if no earlier payment concerns this order.
    const last = await settled(tried.lastFor('festival', date));
    return Promise.all(last.map((payment) => settled(late.checkOrder(payment))));
  }

  // Resolves to the prepared payment, to a refusal, or to null if a later order has overtaken this
  // one. The cast allows an order with just the parts that these tests need.
  const order = (eventId = 'festival') =>
    settled(
      stripe.createPaymentIntent({
        event: { id: eventId, title: 'Harbour Lights' },
        variations: [],
        ticketData: tickets,
        choice,
      } as never as PaidOrder),
    );
  // Charges a saved card for the payment that `order` prepared last, so call `order` first. The
  // answers replace any that are left from an earlier attempt.
  const pay = (...given: Answer[]) => {
    provider.answers = given;
    return settled(stripe.confirmPayment('pm_visa'));
  };

  // The three messages differ in what the buyer can rely on. After `declined` or `failed` the app
  // reports a failure; after `unknown` it can't tell whether the card was charged.
  const declined = 'Your payment was not successful, please try a new payment method - ';
  const failed = 'Your payment was not successful, please try again or try a new payment method - ';
  const unknown = 'We could not find out whether your payment has worked';

  // The state is what the payment provider reports when asked; null means that it can't be
  // reached. The same state can lead to different results: with `requires_payment_method`, an
  // explicit refusal counts as declined, but an attempt without a response stays unknown, since it
  // may still go through.
  it.each<[what: string, answers: Answer[], state: string | null, isPaid: boolean, told?: string]>([
    ['works', [{ status: 'succeeded' }], null, true],
    ['works later', [{ status: 'processing' }], null, true],
    ['is declined', [{ error: 'No money' }], 'requires_payment_method', false, `${declined}No money`],
    ['is cancelled', [{ status: 'canceled' }], 'canceled', false, `${declined}Payment failed`],
    ['is confirmed by the owner', [{ status: 'requires_action' }, { status: 'succeeded' }], null, true],
    [
      "the card's owner doesn't confirm",
      [{ status: 'requires_action' }, { error: 'Not you' }],
      'requires_payment_method',
      false,
      `${declined}Not you`,
    ],
    ['works although the response is lost', ['lost'], 'succeeded', true],
    ['works although no response arrives', ['none'], 'succeeded', true],
    ['gets no response', ['none'], 'requires_payment_method', false, unknown],
    ['is cut off by a connection failure', ['cut off'], 'requires_payment_method', false, unknown],
    ['had already worked', [{ error: 'Paid already' }], 'succeeded', true],
    ['has an unknown outcome', ['lost'], null, false, unknown],
  ])('handles a payment that %s', async (_, given, state, isPaid, told) => {
    await order();
    provider.isReachable = state !== null;
    provider.states = { secret_1: state ?? '' };
    expect(await pay(...given)).toBe(isPaid);
    // Compares the whole list, so a second message would fail the test, as would any message after
    // a successful payment.
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(told ? [expect.stringContaining(told)] : []);
    // The tickets may have been paid for, so a reopened form must not restore the choice.
    expect(choice.forget).toHaveBeenCalledOnce();
    // The choice comes back only after a definite refusal. With an unknown outcome, restoring it
    // could lead the buyer to pay twice.
    expect(choice.restore).toHaveBeenCalledTimes(told?.startsWith(declined) ? 1 : 0);
  });

  it('keeps a payment without a response open for two minutes, then reports that nothing was charged', async () => {
    await order();
    await pay('cut off');
    // The backend knows of no tickets for this payment. The default answer, an empty object, has
    // no list at all.
    answers['listTicketsByPaymentIntent'] = { items: [] };
    expect(await checkEarlierPayments()).toEqual(['ask']);
    // The buyer tries to pay again and closes the payment sheet. The first attempt may still succeed.
    vi.spyOn(cardPayment, 'sheet').mockResolvedValue('paymentSheetCanceled');
    await settled(stripe.payWithPaymentSheet({}));
    // Closing the sheet would restore the choice on its own, but the unanswered first attempt
    // still prevents that.
    expect([await checkEarlierPayments(), choice.restore.mock.calls]).toEqual([['ask'], []]);
    vi.advanceTimersByTime(2 * minute);
    // The payment has failed for good now, but the app learns that only when it asks the payment provider again.
    expect(await tried.awaited()).toHaveLength(1);
    expect(await checkEarlierPayments()).toEqual(['end']);
    // Both the list in memory and the saved record are gone, so the buyer isn't asked about this
    // payment again.
    expect([await tried.awaited(), await preferences.keys()]).toEqual([[], []]);
    expect([choice.restore.mock.calls.length, showToast.mock.lastCall]).toEqual([
      1,
      ['You have not been charged', expect.objectContaining({ header: 'Harbour Lights' })],
    ]);
  });

  it('asks nothing about a payment with a closed sheet, but counts it if the card is charged after all', async () => {
    vi.spyOn(cardPayment, 'sheet').mockResolvedValue('paymentSheetCanceled');
    await order();
    expect(await settled(stripe.payWithPaymentSheet({}))).toBe(false);
    // The payment is let be: the buyer gets no question or message and nothing stays saved, but
    // the app still has it in memory, as the next lines show.
    expect([await checkEarlierPayments(), await preferences.keys(), showToast.mock.calls]).toEqual([
      ['let be'],
      [],
      [],
    ]);
    expect(choice.restore).toHaveBeenCalledOnce();

    const [payment] = await tried.awaited();
    provider.states = { secret_1: 'succeeded' };
    expect(await tried.hasWorked(payment)).toBe(true);
    // Finding out that the payment has worked saves it again, so that a restart can't lose it.
    expect(await preferences.keys()).toEqual(['zelk-payment ann pi_1']);
  });

  it('asks nothing if the sheet is closed twice and a card is declined, but still finds the tickets', async () => {
    vi.spyOn(cardPayment, 'sheet').mockResolvedValue('paymentSheetCanceled');
    await order();
    await settled(stripe.payWithPaymentSheet({}));
    await settled(stripe.payWithPaymentSheet({}));
    // Each closed sheet restores the choice, hence two calls here and a third after the refusal
    // below.
    expect([await checkEarlierPayments(), choice.restore.mock.calls.length]).toEqual([['let be'], 2]);
    await pay({ error: 'No money' });
    expect([await checkEarlierPayments(), choice.restore.mock.calls.length]).toEqual([['let be'], 3]);
    expect(showToast).toHaveBeenCalledOnce();

    provider.states = { secret_1: 'succeeded' };
    expect(await checkEarlierPayments()).toEqual(['paid']);
  });

  it('finds the tickets after a restart if the payment sheet has failed while the card was being charged', async () => {
    vi.spyOn(cardPayment, 'sheet').mockResolvedValue('paymentSheetFailed');
    await order();
    await settled(stripe.payWithPaymentSheet({}));
    // The record outlives the restart even though the failure was reported as final. Tickets that
    // appear later are therefore still found and announced.
    startApp();
    answers['listTicketsByPaymentIntent'] = { items: [] };
    expect(await checkEarlierPayments()).toEqual(['let be']);
    answers['listTicketsByPaymentIntent'] = { items: [{}] };
    expect(await checkEarlierPayments()).toEqual(['end']);
    expect(showToast.mock.lastCall![0]).toBe("You've got tickets!");
  });

  // The columns after the state are the result, the longest wait in seconds, the messages and the
  // step for a new order. Only an unclear outcome may make the buyer wait.
  it.each<[what: string, state: string | null, isPaid: boolean, seconds: number, told: string[], next: Step[]]>([
    [
      'reports it at once if nothing was paid',
      'requires_payment_method',
      false,
      0,
      [`${failed}Payment failed`],
      ['let be'],
    ],
    ['takes a payment that has worked', 'succeeded', true, 0, [], ['paid']],
    ['looks for the outcome if the bank still checks the payment', 'requires_action', false, 7, [unknown], ['ask']],
    ["looks for the outcome if the payment provider can't be reached", null, false, 7, [unknown], ['ask']],
  ])('after the payment sheet has failed, %s', async (_, state, isPaid, seconds, told, next) => {
    vi.spyOn(cardPayment, 'sheet').mockResolvedValue('paymentSheetFailed');
    answers['listTicketsByPaymentIntent'] = { items: [] };
    await order();
    provider.isReachable = state !== null;
    provider.states = { secret_1: state ?? '' };
    const start = Date.now();
    let end = 0;
    // Notes the mocked time at the moment of the result. After `settled`, the clock may already
    // have been moved on by other timers.
    const paid = stripe.payWithPaymentSheet({}).finally(() => (end = Date.now()));
    expect(await settled(paid)).toBe(isPaid);
    // Rounds down to whole seconds: a limit of 0 still allows 999 ms, and a limit of 7 allows up
    // to 7,999 ms.
    expect(Math.floor((end - start) / 1000)).toBeLessThanOrEqual(seconds);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(told.map((text) => expect.stringContaining(text)));
    expect(await checkEarlierPayments()).toEqual(next);
  });

  it('finds out what became of a lost payment, for its buyer only, and remembers what the buyer knows', async () => {
    await order();
    provider.isReachable = false;
    await pay('lost');
    answers['listTicketsByPaymentIntent'] = { items: [] };
    expect(await checkEarlierPayments()).toEqual(['ask']);
    store.setObject('currentUser', { id: 'ben' });
    expect([await checkEarlierPayments(), tried.find('pi_1')]).toEqual([[], undefined]);

    store.setObject('currentUser', { id: 'ann' });
    provider.isReachable = true;
    provider.states = { secret_1: 'succeeded' };
    expect(await checkEarlierPayments()).toEqual(['paid']);
    // A buyer who knows that the payment has worked can order more tickets at once. The app asks whether to pay again
    // only if the tickets of the first payment are delayed.
    await tried.note('pi_1', 'paid');
    expect(await checkEarlierPayments()).toEqual([]);
    await tried.note('pi_1', 'delayed');
    expect(await checkEarlierPayments()).toEqual(['ask']);
    await tried.note('pi_1', 'paid');
    // What the buyer was known to know doesn't outlast a restart. The backend still lists no
    // tickets, so the app asks again.
    startApp();
    expect(await checkEarlierPayments()).toEqual(['ask']);
  });

  it('ends a refused payment at once, unless an earlier attempt may still succeed', async () => {
    // Shows that a plain refusal is final: the app doesn't ask the payment provider for the state.
    const ask = vi.spyOn(client, 'retrievePaymentIntent');
    await order();
    await pay({ error: 'No money' });
    expect([await checkEarlierPayments(), ask.mock.calls, choice.restore.mock.calls.length]).toEqual([[], [], 1]);

    await order();
    await pay('lost');
    // Drops the messages of the earlier attempts, so that the first call below belongs to the
    // refusal.
    showToast.mockClear();
    await pay({ error: 'No money' });
    expect(showToast.mock.calls[0][0]).toBe(`${declined}No money`);
    // Still the one call from the first order. The lost attempt for `pi_2` may yet succeed, so its
    // refusal doesn't restore the choice.
    expect(choice.restore).toHaveBeenCalledOnce();
    provider.states = { secret_2: 'succeeded' };
    expect(await checkEarlierPayments()).toEqual(['paid']);
  });

  it.each<[what: string, found: unknown, next: Step]>([
    ['ends a payment that has brought tickets', { items: [{}] }, 'end'],
    ['asks about a payment that has brought no tickets', { items: [] }, 'ask'],
    ['waits for a payment with an unknown outcome', 'NETWORK', 'unknown'],
  ])('after a restart, %s', async (_, found, next) => {
    await order();
    provider.states = { secret_1: 'requires_action' };
    await pay('lost');
    // Neither the payment's secret nor the names of ticket holders may reach the storage. Without
    // the secret, a restarted app has to ask the backend about the payment, which the check of
    // `calls` below confirms.
    expect(JSON.stringify(localStorage)).not.toMatch(/secret_1|Thandi/);
    startApp();
    // Forgets the requests made while ordering, so that only those after the restart are compared.
    calls = [];
    answers['listTicketsByPaymentIntent'] = found;
    expect(await checkEarlierPayments()).toEqual([next]);
    expect(calls.filter((field) => field !== 'getEvent')).toEqual(['listTicketsByPaymentIntent']);
    // For an hour, the buyer may choose another occurrence instead. Later, that is another order.
    const isOpen = next !== 'end';
    // A payment that has ended is gone for every date. An open one also concerns Sunday until the
    // hour is over, and Friday even after that.
    expect(await checkEarlierPayments('sunday')).toEqual(isOpen ? [next] : []);
    vi.advanceTimersByTime(60 * 60_000);
    expect(await checkEarlierPayments('sunday')).toEqual([]);
    expect(await checkEarlierPayments()).toEqual(isOpen ? [next] : []);
  });

  it('asks only once whether to pay again, and still finds the tickets of the first payment', async () => {
    await order();
    provider.isReachable = false;
    await pay('lost');
    // Finds the saved record's key in the list of keys, which the join separates by commas.
    const [, name] = Object.keys(localStorage)
      .join()
      .match(/(CapacitorStorage.zelk-payment[^,]+)/)!;
    const { keptAt } = JSON.parse(localStorage[name]) as { keptAt: number };
    startApp();
    answers['listTicketsByPaymentIntent'] = { items: [] };
    expect(await checkEarlierPayments()).toEqual(['ask']);
    // Lets the clock differ from `keptAt`, so that the check below would notice if paying again
    // renewed the time.
    vi.advanceTimersByTime(60_000);
    await tried.payAgain('pi_1');
    startApp();
    expect(await checkEarlierPayments()).toEqual(['let be']);
    // Only a minute has passed, but the buyer has already decided to pay again, so the payment no
    // longer concerns another date.
    expect(await checkEarlierPayments('sunday')).toEqual([]);
    expect(await order()).toMatchObject({ id: 'pi_2' });
    expect(JSON.parse(localStorage[name])).toMatchObject({ paysAgain: true, keptAt });
    answers['listTicketsByPaymentIntent'] = { items: [{}] };
    expect(await checkEarlierPayments()).toEqual(['end']);
    expect(showToast.mock.lastCall![0]).toBe("You've got tickets!");
  });

  it("charges the card only after the payment has been saved, or can't be", async () => {
    await order();
    // Ends the pending write: without an argument it succeeds, with an error it fails. Each round
    // of the loop replaces it when it sets up the promise.
    let save = (_error?: Error) => {};
    const set = vi.spyOn(preferences, 'set');
    const confirm = vi.spyOn(client, 'confirmCardPayment');
    for (const error of [undefined, new Error('The phone is full')]) {
      set.mockReturnValueOnce(new Promise((resolve, reject) => (save = (e) => (e ? reject(e) : resolve()))));
      provider.answers = [{ status: 'succeeded' }];
      confirm.mockClear();
      // Not wrapped in `settled`, which would wait forever for a payment that can't finish before
      // `save` is called.
      const paid = stripe.confirmPayment('pm_visa');
      await vi.runAllTimersAsync();
      // All timers have run by now, so no time limit lets the charge go ahead of the write.
      expect(confirm).not.toHaveBeenCalled();
      save(error);
      expect(await paid).toBe(true);
    }
  });

  it('prepares a new payment for a new order after a declined one', async () => {
    await order();
    await pay({ error: 'No money' });
    expect(await order()).toMatchObject({ id: 'pi_2' });
  });

  it("keeps the last order's payment, even if an earlier one is prepared later", async () => {
    let resolve!: (intent: string) => void;
    answers['stripeCreatePaymentIntent'] = new Promise<string>((answer) => (resolve = answer));
    const first = order();
    // Lets the first order reach the backend and pick up the pending promise. Deleting the entry
    // then affects only the second order.
    await vi.runAllTimersAsync();
    delete answers['stripeCreatePaymentIntent'];
    await order();
    resolve(JSON.stringify({ id: 'pi_first', client_secret: 'secret_first' }));
    expect(await first).toBeNull();
    // The second order got number 1, because the held-back answer didn't raise the count.
    expect(stripe.paymentIntent()?.id).toBe('pi_1');
  });

  it('saves no payment record for a refused order', async () => {
    answers['stripeCreatePaymentIntent'] = JSON.stringify({ error: 'Sold out' });
    expect(await order()).toEqual({ error: 'Sold out' });
    // The record is created for payments that exist; a refusal has no id to record.
    expect(calls).not.toContain('createStripePayment');
    expect(stripe.paymentIntent()).toBeNull();
  });

  it('loads the cards again after a failure', async () => {
    const cards = [{ id: 'pm_1', card: { brand: 'visa', last4: '4242', exp_month: 1, exp_year: 2099 } }];
    answers['stripeListCustomerPaymentMethods'] = 'ERROR';
    await stripe.listCustomerPaymentMethods();
    expect(store.getObject('stripePaymentMethods')).toEqual([]);
    // The cards are JSON text within JSON text, so both layers have to be parsed.
    answers['stripeListCustomerPaymentMethods'] = JSON.stringify({ statusCode: 200, body: JSON.stringify(cards) });
    await stripe.listCustomerPaymentMethods();
    await stripe.listCustomerPaymentMethods();
    expect(store.getObject('stripePaymentMethods')).toEqual(cards);
    // One request failed and one succeeded. The third call made none, because the cards were
    // already loaded.
    expect(calls).toHaveLength(2);
  });

  it('ignores cards that arrive after another user has signed in', async () => {
    const cards = stripe.listCustomerPaymentMethods();
    // Switches the user while the request is under way. The result must stay null, as even an
    // empty list would count as loaded for the new user.
    store.setObject('currentUser', { id: 'ben' });
    await cards;
    expect(store.getObject('stripePaymentMethods')).toBeNull();
  });
});
