import type { CreatePaymentSheetOption } from '@capacitor-community/stripe';
import type { Stripe } from '@stripe/stripe-js';
import { withTimeout, networkFailure, reach } from 'app/api/reach';
import { waitFor } from 'app/api/retries';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { ClaimContent } from 'app/tickets/order-content';
import { calculateTicketCost } from 'app/tickets/order-total';
import type { PaidOrderContent } from 'app/tickets/payment/paid-order';
import { type Choice, days } from './choice';
import type { Decisions } from './decisions';

const second = 1000;
const never = Infinity;
const noAnswer = <T>() => new Promise<T>(() => undefined);

/** An attempt to charge the card for a payment. */
interface Try {
  /** When the attempt reaches the bank. */
  at: number;
  isDeclined: boolean;
}

/** A payment that the app has prepared, or a claim of free tickets. */
export interface Order {
  /** A claim's id is its `createdAt`. */
  id: string;
  choice: Choice;
  /** When the buyer has last tried to pay, or has claimed the tickets. In milliseconds since 1970. */
  orderedAt: number;
}

interface Payment extends Order {
  tries: Try[];
  /** Milliseconds from charging the card until the tickets have been created. */
  ticketsTake: number;
  /** How often the payment sheet has been opened. */
  sheets: number;
  /**
   * Whether the app may ask the buyer about this payment: the buyer has tried to pay, or the app can't know how the
   * payment sheet has ended, because the phone ended the app or the line was down.
   */
  mayAsk: boolean;
  /** When the payment sheet has failed, and the value of `mayAsk` before that. */
  failure?: { at: number; mayAsk: boolean };
}

/**
 * The time when the card was or will be charged: when the first attempt that isn't declined reaches the bank. Infinity
 * if there is no such attempt.
 */
const chargedAt = ({ tries }: Payment) =>
  Math.min(...tries.filter((one) => !one.isDeclined).map(({ at }) => at), never);
const isCharged = (payment: Payment) => chargedAt(payment) <= Date.now();
const hasTickets = (payment: Payment) => chargedAt(payment) + payment.ticketsTake <= Date.now();

const card = { id: 'pm_visa', card: { brand: 'visa', last4: '4242', exp_month: 1, exp_year: 2099 } };
export const buyer = { id: 'ann', firstName: 'Ann', lastName: 'Bell', stripeCustomerId: 'cus_ann' };
const currency = { code: 'ZAR', symbol: 'R' };

/** Simulates the connection, the backend and the payment provider. All three continue while the app is closed. */
export class Outside {
  isOffline = false;
  readonly payments: Payment[] = [];
  readonly claims: Order[] = [];
  private readonly price: number;
  private readonly counts = new Map<string, number>();

  readonly event: Record<string, unknown>;

  constructor(
    private readonly decisions: Decisions,
    private readonly tell: (news: string) => void,
  ) {
    const price = decisions.pick('price', 0.5, 10, 0);
    this.price = price;
    const on = (startDate: string) => {
      const seat = { id: `seat on ${startDate}`, variationRuleId: 'a seat', price };
      return { id: startDate, startDate, variations: { items: [seat], nextToken: null } };
    };
    const items = ['2100-05-28T20:00', '2100-05-30T20:00'].map(on);
    this.event = {
      id: 'jazz',
      title: 'Jazz night',
      config: { canBuyTickets: true, ticketConfig: { variations: [{ id: 'a seat', title: 'Seat', price }] } },
      publisherId: 'bar',
      publisher: { id: 'bar', currency, stripeConnectId: 'acct_bar' },
      ...(decisions.happens('a repeating event', 0.5)
        ? { type: 'REPEAT', occurences: { items, nextToken: null } }
        : { startDate: items[0].startDate, variations: items[0].variations }),
    };
  }

  get isRepeating(): boolean {
    return this.event['type'] === 'REPEAT';
  }

  /** The orders whose tickets have been created. */
  withTickets(): Order[] {
    return [...this.payments.filter(hasTickets), ...this.claims];
  }

  /** The charged payments and the claims. */
  orders(): Order[] {
    return [...this.payments.filter(isCharged), ...this.claims];
  }

  /** Sends a request of the app to the simulated backend, and returns the response. */
  readonly send = async (document: string, variables: Record<string, string>): Promise<unknown> => {
    const [, field] = /{\s*(\w+)/.exec(document)!;
    return withTimeout(() => this.exchange(field, () => ({ data: { [field]: this.answer(field, variables) } })));
  };

  /** The payment provider's client for browsers. */
  readonly provider = {
    confirmCardPayment: async (secret: string) => {
      const payment = this.payment(secret);
      Object.assign(payment, { orderedAt: Date.now(), mayAsk: true, failure: undefined });
      if (this.isOffline) return { error: { type: 'api_connection_error', message: 'No connection' } };
      const name = `${payment.id}, try ${payment.tries.length + 1}`;
      const { at } = this.charge(payment, name);
      const answer = this.decisions.pick(`answer to ${name}`, 0.25, 'comes', 'gets lost', 'is cut off');
      if (answer !== 'comes') this.tell(`${payment.id}: the answer ${answer}`);
      if (answer === 'is cut off') {
        await waitFor(5 * second);
        return { error: { type: 'api_connection_error', message: 'No connection' } };
      }
      if (answer === 'gets lost' || at === never) return noAnswer();
      await waitFor(at - Date.now() + 100);
      const paymentIntent = this.state(payment);
      if (chargedAt(payment) === at) return { paymentIntent };
      return { error: { type: 'card_error', message: 'No money', payment_intent: paymentIntent } };
    },
    retrievePaymentIntent: async (secret: string) => {
      try {
        const payment = this.payment(secret);
        const answer = await this.exchange('status', () => ({ paymentIntent: this.state(payment) }));
        const { failure } = payment;
        if (failure && Date.now() - failure.at < 3 * second) payment.mayAsk = failure.mayAsk;
        return answer;
      } catch {
        return { error: { type: 'api_connection_error', message: 'No connection' } };
      }
    },
  } as unknown as Stripe;

  /** The phone's payment sheet. */
  readonly sheet = async ({ paymentIntentClientSecret }: CreatePaymentSheetOption): Promise<string> => {
    const payment = this.payment(paymentIntentClientSecret!);
    const { mayAsk } = payment;
    Object.assign(payment, { orderedAt: Date.now(), mayAsk: true, failure: undefined });
    const name = `sheet ${++payment.sheets} of ${payment.id}`;
    const end = this.decisions.pick(name, 0.3, 'Completed', 'Canceled', 'Failed');
    await waitFor(3 * second);
    const result = this.isOffline && end === 'Completed' ? 'Failed' : end;
    this.tell(`the payment sheet of ${payment.id}: ${result}`);
    if (result === 'Canceled') payment.mayAsk = mayAsk;
    if (result === 'Failed') payment.failure = { at: Date.now(), mayAsk };
    if (result === 'Completed') {
      payment.tries.push({ at: Date.now(), isDeclined: false });
      this.tell(`${payment.id} is charged`);
    }
    return `paymentSheet${result}`;
  };

  private payment(secret: string): Payment {
    return this.payments.find(({ id }) => secret === `secret of ${id}`)!;
  }

  private state(payment: Payment) {
    return { id: payment.id, status: isCharged(payment) ? 'succeeded' : 'requires_payment_method' };
  }

  private charge(payment: Payment, name: string): Try {
    const way = this.decisions.pick(`way of ${name}`, 0.35, 0.3, 5, 15, 40, 100, never);
    const isDeclined = this.decisions.happens(`decline of ${name}`, 0.15);
    const one = { at: Date.now() + way * second, isDeclined };
    payment.tries.push(one);
    const news = isDeclined ? 'the card is declined' : 'the card is charged';
    this.tell(`${payment.id}: ${way === never ? 'the charge gets lost' : `${news} after ${way} s`}`);
    return one;
  }

  /**
   * Simulates a request and its response. Fails if the app is offline when it sends the request or when the response
   * arrives.
   */
  private async exchange<T>(name: string, answer: () => T): Promise<T> {
    const count = (this.counts.get(name) ?? 0) + 1;
    this.counts.set(name, count);
    const way = this.decisions.pick(`${name} ${count}`, 0.12, 0.1, 0.3, 2, 8, never);
    if (way > 0.3) this.tell(`${name} ${count} takes ${way} s`);
    return reach(async () => {
      if (this.isOffline) throw networkFailure;
      if (way === never && this.decisions.happens(`${name} ${count} is done all the same`, 0.5)) answer();
      await (way === never ? noAnswer() : waitFor(way * second));
      if (this.isOffline) throw networkFailure;
      return answer();
    });
  }

  private answer(field: string, variables: Record<string, string>): unknown {
    switch (field) {
      case 'getEvent':
      case 'getRepeatEvent':
        return this.event;
      case 'stripeListCustomerPaymentMethods':
        return JSON.stringify({ statusCode: 200, body: JSON.stringify([card]) });
      case 'stripeCreatePaymentIntent':
        return JSON.stringify(this.prepare(JSON.parse(variables['arguments']) as PaidOrderContent));
      case 'listTicketsByPaymentIntent':
        return { items: this.payments.filter(({ id }) => id === variables['paymentIntentId']).flatMap(ticketsOf) };
      case 'createEventTicket':
        return this.claim(JSON.parse(variables['arguments']) as ClaimContent & { createdAt: string });
      case 'listUserTickets':
        return { items: this.claims.filter(({ id }) => JSON.stringify(variables).includes(id)).map(ticket) };
      default:
        // All other queries ask for the user's record. For mutations, any response will do.
        return buyer;
    }
  }

  private prepare(order: PaidOrderContent) {
    const id = `pi_${this.payments.length + 1}`;
    const ticketsTake = this.decisions.pick(`tickets of ${id}`, 0.5, 0.5, 5, 20, 40, 60) * second;
    const choice = this.choiceIn(JSON.parse(order.variations) as Chosen, order.eventStartTimestamp);
    this.payments.push({ id, choice, orderedAt: 0, tries: [], ticketsTake, sheets: 0, mayAsk: false });
    const amount = calculateTicketCost([{ price: this.price, quantitySelected: choice.seats }]).amountTotalPostFees;
    return { id, client_secret: `secret of ${id}`, amount, status: 'requires_payment_method' };
  }

  private claim({ createdAt: id, variations, eventStartTimestamp }: ClaimContent & { createdAt: string }): unknown {
    this.tell('free tickets are made');
    const order = { id, choice: this.choiceIn(variations, eventStartTimestamp), orderedAt: Date.parse(id) };
    this.claims.push(order);
    return JSON.stringify(ticket(order));
  }

  private choiceIn(types: Chosen, start?: number | null): Choice {
    const day = days.find((name) => start && name === dayjs(start).format('ddd D MMM'));
    return { seats: types.reduce((sum, { quantitySelected }) => sum + quantitySelected, 0), day };
  }
}

type Chosen = { quantitySelected: number }[];

const ticket = ({ id }: Order) => ({
  id: `ticket of ${id}`,
  eventType: 'DEFAULT',
  price: { price: 10, currency },
  event: { id: 'jazz', title: 'Jazz night', startDate: '2100-05-28T20:00' },
});

const ticketsOf = (payment: Payment) => (hasTickets(payment) ? [ticket(payment)] : []);
