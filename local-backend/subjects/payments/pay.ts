import type { RecordStore, StoredRecord } from '../../record-store.ts';
import type { Accounts } from '../../sign-in/accounts.ts';
import { issueTickets, OrderRefused, readOrder, reserve, type OrderLine } from '../tickets/order.ts';

export interface Card {
  brand: string;
  last4: string;
  exp_month: number;
  exp_year: number;
}

export type PaymentMethod = StoredRecord & { customerId: string; card: Card };

export type PaymentIntent = StoredRecord & {
  clientSecret: string;
  userId: string;
  customerId: string;
  amount: number;
  currency?: string;
  status: 'requires_payment_method' | 'requires_action' | 'succeeded';
  order: OrderLine[];
  /** The card to charge once its owner has confirmed the payment. */
  unconfirmed?: Means;
};

interface Means {
  /** The id of a saved card. */
  paymentMethod?: string;
  /** A new card, which is saved once the payment succeeds. */
  card?: Card;
}

export interface Payment extends Means {
  /** The secret that identifies the payment. Only the user who pays receives it. */
  clientSecret: string;
  /**
   * The answer of the card's owner in the bank's dialog "Is it you?". Undefined if the dialog hasn't been shown yet.
   */
  isOwner?: boolean;
}

type DescribedIntent = ReturnType<typeof describe>;

/**
 * The response to a payment. An error contains a `payment_intent` only if an attempt to pay has failed, for example
 * because the card was declined.
 */
type PaymentAnswer =
  { paymentIntent: DescribedIntent } | { error: { message: string; payment_intent?: DescribedIntent } };

/** Pays for an order. As in production, the tickets are issued in the background, shortly after the response. */
export function pay(store: RecordStore, accounts: Accounts, payment: Payment): PaymentAnswer {
  const intent = findIntent(store, payment.clientSecret);
  const account = accounts.byId(intent?.userId);
  if (!intent || !account) return unknownPayment;
  if (intent.status === 'succeeded') return { paymentIntent: describe(intent) };

  const { isOwner } = payment;
  const means = isOwner === undefined ? payment : (intent.unconfirmed ?? {});
  const { id, customerId } = intent;
  const change = (changes: Partial<PaymentIntent>) => ({
    paymentIntent: describe(
      store.put<PaymentIntent>('PaymentIntent', { ...intent, unconfirmed: undefined, ...changes }),
    ),
  });
  const fail = (message: string) => {
    const { paymentIntent } = change({ status: 'requires_payment_method' });
    return { error: { message, payment_intent: paymentIntent } };
  };

  const saved = store.get('PaymentMethod', means.paymentMethod) as PaymentMethod | undefined;
  const card = saved?.customerId === customerId ? saved.card : means.card;
  const problem = card ? problemWith(card) : 'This card is not known.';
  if (problem) return fail(problem);
  if (isOwner === false) return fail('The owner of the card has not confirmed the payment.');
  if (card!.last4 === '3220' && !isOwner) return change({ status: 'requires_action', unconfirmed: means });

  try {
    const order = readOrder(store, intent.order);
    const answer = store.transaction(() => {
      reserve(store, order);
      if (card === means.card) store.put('PaymentMethod', { id: `pm_${id}`, customerId, card });
      return change({ status: 'succeeded' });
    });
    store.later(() => store.transaction(() => issueTickets(store, order, account, id)));
    return answer;
  } catch (error) {
    if (error instanceof OrderRefused) return fail(error.message);
    throw error;
  }
}

/** Returns a payment with its current status, or an error if it doesn't exist. */
export function readPayment(store: RecordStore, clientSecret: string | null): PaymentAnswer {
  const intent = findIntent(store, clientSecret);
  return intent ? { paymentIntent: describe(intent) } : unknownPayment;
}

/** Returns only those fields of a payment that are sent to the app. */
export function describe({ id, amount, currency, status, clientSecret }: PaymentIntent) {
  return { id, amount, currency, status, client_secret: clientSecret };
}

function findIntent(store: RecordStore, clientSecret: string | null): PaymentIntent | undefined {
  const intents = store.all('PaymentIntent') as PaymentIntent[];
  return intents.find((intent) => intent.clientSecret === clientSecret);
}

function problemWith({ last4, exp_month, exp_year }: Card): string | undefined {
  if (new Date(exp_year, exp_month) <= new Date()) return 'Your card has expired.';
  if (last4 === '0002') return 'Your card was declined.';
  return undefined;
}

const unknownPayment = { error: { message: 'There is no such payment.' } };
