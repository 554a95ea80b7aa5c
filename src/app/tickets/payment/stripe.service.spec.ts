import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { forgetOldTries } from 'app/core/unsettled';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { PaidOrder } from './paid-order';
import { StripeService } from './stripe.service';

type Answer = { status: string } | { error: string } | 'lost' | 'none';

/** The payment provider's client: answers in turn, and tells what has become of each payment. */
const provider = { answers: [] as Answer[], states: {} as Record<string, string>, isReachable: true };

const client = {
  async confirmCardPayment() {
    const answer = provider.answers.shift()!;
    if (answer === 'lost') throw new Error('No connection');
    if (answer === 'none') return new Promise(() => undefined);
    return 'error' in answer ? { error: { message: answer.error } } : { paymentIntent: answer };
  },
  async retrievePaymentIntent(secret: string) {
    if (!provider.isReachable) return { error: { message: 'No connection' } };
    return { paymentIntent: { status: provider.states[secret] ?? 'requires_payment_method' } };
  },
};

const festival = { id: 'festival' };
const paidTickets = {
  selectedOccurence: { id: 'friday', startDate: '2026-05-29T20:00', endDate: '2026-05-29T22:00' },
  amountTotalPreFees: 450,
  additionalFees: 50,
};
const tickets = { ...paidTickets, variations: [{ id: 'standing', userNames: ['Thandi'] }] };

describe('payments', () => {
  const showToast = vi.fn<(message: string) => void>();
  let answers: Record<string, unknown>;
  let calls: string[];
  let intents: number;
  let store: StoreService;
  let stripe: StripeService;

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    Object.assign(window, { Stripe: () => client });
    Object.assign(provider, { answers: [], states: {}, isReachable: true });
    [answers, calls, intents] = [{}, [], 0];
    startApp();
  });

  afterEach(() => vi.useRealTimers());

  function startApp(): void {
    const send = async (document: string) => {
      const [, field] = /{\s*(\w+)/.exec(document)!;
      calls.push(field);
      const next = () => JSON.stringify({ id: `pi_${++intents}`, client_secret: `secret_${intents}`, amount: 500 });
      const answer = answers[field] ?? (field === 'stripeCreatePaymentIntent' ? next() : {});
      return { data: { [field]: await answer } };
    };
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: GraphqlClient, useValue: { send } },
        { provide: LoggerService, useValue: { error: () => undefined } },
        { provide: FeedbackService, useValue: { showToast } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setObject('currentUser', { id: 'ann' });
    stripe = TestBed.inject(StripeService);
  }

  /** Lets pauses between looks pass. */
  async function settled<T>(work: Promise<T>): Promise<T> {
    await vi.runAllTimersAsync();
    return work;
  }

  const order = (eventId = 'festival') =>
    settled(
      stripe.createPaymentIntent({ event: { id: eventId }, variations: [], ticketData: tickets } as never as PaidOrder),
    );
  const pay = (...given: Answer[]) => {
    provider.answers = given;
    return settled(stripe.confirmPayment('pm_visa'));
  };

  const declined = 'Your payment was not successful, please try a new payment method - ';

  it.each<[what: string, answers: Answer[], state: string | null, isPaid: boolean, told?: string]>([
    ['works', [{ status: 'succeeded' }], null, true],
    ['works later', [{ status: 'processing' }], null, true],
    ['is declined', [{ error: 'No money' }], 'requires_payment_method', false, `${declined}No money`],
    ['is cancelled', [{ status: 'canceled' }], 'canceled', false, `${declined}Payment failed`],
    ['is confirmed by the owner', [{ status: 'requires_action' }, { status: 'succeeded' }], null, true],
    ['is not', [{ status: 'requires_action' }, { error: 'Not you' }], 'requires_action', false, `${declined}Not you`],
    ['works, but the answer gets lost', ['lost'], 'succeeded', true],
    ['works, but is never answered', ['none'], 'succeeded', true],
    ['is never answered', ['none'], 'requires_payment_method', false, `${declined}There was no answer`],
    ['had worked before', [{ error: 'Paid already' }], 'succeeded', true],
    ['gets lost, and nobody can tell', ['lost'], null, false, 'We could not find out whether your payment has worked'],
  ])('a payment that %s', async (_, given, state, isPaid, told) => {
    await order();
    provider.isReachable = state !== null;
    provider.states = { secret_1: state ?? '' };
    expect(await pay(...given)).toBe(isPaid);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(told ? [expect.stringContaining(told)] : []);
  });

  it('nobody pays twice for what got lost', async () => {
    await order();
    provider.isReachable = false;
    await pay('lost');
    expect(await order()).toBeNull();
    expect(await order('another event')).toMatchObject({ id: 'pi_2' });
    store.setObject('currentUser', { id: 'ben' });
    expect(await order()).toMatchObject({ id: 'pi_3' });

    store.setObject('currentUser', { id: 'ann' });
    provider.isReachable = true;
    provider.states = { secret_1: 'succeeded' };
    expect(await order()).toMatchObject({ id: 'pi_1', status: 'succeeded' });
    expect(stripe.completePayment()).toBe(tickets);
    expect(await order()).toMatchObject({ id: 'pi_4' });
  });

  it('a payment whose answer got lost is found later', async () => {
    await order();
    expect(await stripe.hasPaid(festival)).toBe(false);
    provider.isReachable = false;
    await pay('lost');
    provider.isReachable = true;
    provider.states = { secret_1: 'succeeded' };
    expect(await stripe.hasPaid(festival)).toBe(true);
  });

  it.each<[what: string, found: unknown, next: unknown, seconds?: number]>([
    ['has worked is found by its tickets', { items: [{}] }, { id: 'pi_1', status: 'succeeded' }],
    ['has not can be tried anew', { items: [] }, { id: 'pi_2' }, 60],
    ['may still be on its way is not tried anew', { items: [] }, null],
    ['nobody can tell of is not tried anew', 'NETWORK', null],
  ])('after the app was ended a payment that %s', async (_, found, next, seconds = 0) => {
    await order();
    provider.isReachable = false;
    await pay('lost');
    expect(JSON.stringify(localStorage)).not.toMatch(/secret_1|Thandi/);
    startApp();
    vi.advanceTimersByTime(seconds * 1000);
    answers['listTicketsByPaymentIntent'] = found;
    const intent = await order();
    if (!next) return expect(intent).toBeNull();
    expect(intent).toMatchObject(next);
    expect(stripe.completePayment()).toMatchObject(paidTickets);
  });

  it('a payment that a former version has saved counts for a week, and names nobody any more', async () => {
    const payment = { purchase: 'ann festival', intent: { id: 'pi_old', client_secret: '' }, ticketData: tickets };
    const name = 'CapacitorStorage.zelk-payment ann festival';
    localStorage[name] = JSON.stringify(payment);
    answers['listTicketsByPaymentIntent'] = { items: [{}] };
    await forgetOldTries();
    expect(localStorage[name]).not.toContain('Thandi');
    expect(await order()).toMatchObject({ id: 'pi_old', status: 'succeeded' });

    vi.advanceTimersByTime(8 * 24 * 3_600_000);
    expect(await order()).toMatchObject({ id: 'pi_1' });
    await forgetOldTries();
    expect(localStorage[name]).toBeUndefined();
  });

  it('who was declined and orders anew gets a new payment', async () => {
    await order();
    await pay({ error: 'No money' });
    expect(await order()).toMatchObject({ id: 'pi_2' });
  });

  it('the last order is paid, whichever payment is prepared first', async () => {
    let resolve!: (intent: string) => void;
    answers['stripeCreatePaymentIntent'] = new Promise<string>((answer) => (resolve = answer));
    const first = order();
    await vi.runAllTimersAsync();
    delete answers['stripeCreatePaymentIntent'];
    await order();
    resolve(JSON.stringify({ id: 'pi_first', client_secret: 'secret_first' }));
    expect(await first).toBeNull();
    expect(stripe.paymentIntent()?.id).toBe('pi_1');
  });

  it('a refused order leaves no record of a payment', async () => {
    answers['stripeCreatePaymentIntent'] = JSON.stringify({ error: 'Sold out' });
    expect(await order()).toEqual({ error: 'Sold out' });
    expect(calls).not.toContain('createStripePayment');
    expect(stripe.paymentIntent()).toBeNull();
  });

  it('cards that could not be read are read again', async () => {
    const cards = [{ id: 'pm_1', card: { brand: 'visa', last4: '4242', exp_month: 1, exp_year: 2099 } }];
    answers['stripeListCustomerPaymentMethods'] = 'ERROR';
    await stripe.listCustomerPaymentMethods();
    expect(store.getObject('stripePaymentMethods')).toEqual([]);
    answers['stripeListCustomerPaymentMethods'] = JSON.stringify({ statusCode: 200, body: JSON.stringify(cards) });
    await stripe.listCustomerPaymentMethods();
    await stripe.listCustomerPaymentMethods();
    expect(store.getObject('stripePaymentMethods')).toEqual(cards);
    expect(calls).toHaveLength(2);
  });

  it('cards that come after somebody else has signed in are nobody’s', async () => {
    const cards = stripe.listCustomerPaymentMethods();
    store.setObject('currentUser', { id: 'ben' });
    await cards;
    expect(store.getObject('stripePaymentMethods')).toBeNull();
  });
});
