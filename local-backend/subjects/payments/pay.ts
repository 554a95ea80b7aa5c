import { json, notFound, type Door } from '../../http.ts';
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
  status: 'requires_payment_method' | 'succeeded';
  order: OrderLine[];
};

interface Payment {
  clientSecret: string;
  /** The id of a saved card. */
  paymentMethod?: string;
  /** A new card, which is saved. */
  card?: Card;
}

type PaymentAnswer = { paymentIntent: { id: string; status: string } } | { error: { message: string } };

/** Where the browser's form of the payment sheet pays. The client secret proves whose payment it is. */
export function paymentDoor(store: RecordStore, accounts: Accounts): Door {
  return ({ method, body }) =>
    method === 'POST' ? json(pay(store, accounts, JSON.parse(body.toString()) as Payment)) : notFound;
}

/** Takes the money; the tickets follow a little later, as they do with the hosted service. */
export function pay(store: RecordStore, accounts: Accounts, payment: Payment): PaymentAnswer {
  const intents = store.all('PaymentIntent') as PaymentIntent[];
  const intent = intents.find(({ clientSecret }) => clientSecret === payment.clientSecret);
  const account = accounts.byId(intent?.userId);
  if (!intent || !account) return failed('There is no such payment.');
  const { id, customerId } = intent;
  if (intent.status === 'succeeded') return { paymentIntent: { id, status: intent.status } };

  const saved = store.get('PaymentMethod', payment.paymentMethod) as PaymentMethod | undefined;
  const card = saved?.customerId === customerId ? saved.card : payment.card;
  const problem = card ? problemWith(card) : 'This card is not known.';
  if (problem) return failed(problem);

  try {
    const order = readOrder(store, intent.order);
    store.transaction(() => {
      reserve(store, order);
      store.put('PaymentIntent', { ...intent, status: 'succeeded' });
      if (card === payment.card) store.put('PaymentMethod', { id: `pm_${id}`, customerId, card });
    });
    store.later(() => store.transaction(() => issueTickets(store, order, account, id)));
    return { paymentIntent: { id, status: 'succeeded' } };
  } catch (error) {
    if (error instanceof OrderRefused) return failed(error.message);
    throw error;
  }
}

function problemWith({ last4, exp_month, exp_year }: Card): string | undefined {
  if (new Date(exp_year, exp_month) <= new Date()) return 'Your card has expired.';
  if (last4 === '0002') return 'Your card was declined.';
  return undefined;
}

function failed(message: string): PaymentAnswer {
  return { error: { message } };
}
