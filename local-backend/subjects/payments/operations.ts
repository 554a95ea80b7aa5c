/*
 * Answers the app's payment calls from the record store, as JSON text. A user first gets a
 * customer id, which is stored on the user's record; later calls that name a customer are checked
 * against it. Creating a payment prices the order and stores it as an intent that still needs a
 * card. Confirming it with a saved card hands the intent's client secret to pay().
 */
import { randomBytes } from 'node:crypto';
import { signedIn, unauthorized } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import type { StoredRecord } from '../../record-store.ts';
import { actingUser, checkEnvironment, readInput, reply } from '../server-functions.ts';
import { answerOrder, readOrder, type OrderLine } from '../tickets/order.ts';
import { costWithCoupon } from './cost.ts';
import { describe, pay, type PaymentIntent, type PaymentMethod } from './pay.ts';

interface Customer {
  userId: string;
  cognitoUsername: string;
}

interface PaidOrder extends Customer {
  stripeCustomerId: string;
  /** The order lines, as JSON text. */
  variations: string;
  applyCoupon?: { id: string } | null;
}

export const operations = {
  stripeCreateCustomer({ arguments: text }: { arguments: string }, { store, user }: Context): string {
    const { userId, cognitoUsername } = readInput<Customer>(text, 'upperCase');
    const record = store.get('User', actingUser(user, { id: userId, username: cognitoUsername }).id);
    if (!record) return reply(404, 'There is no such user.');
    // Keeps an existing id, so repeated calls return the same customer and saved cards stay
    // attached to it.
    const id = String(record.stripeCustomerId ?? newId('cus'));
    store.put('User', { ...record, stripeCustomerId: id });
    return reply(200, JSON.stringify({ id }));
  },

  stripeCreatePaymentIntent({ arguments: text }: { arguments: string }, { store, user }: Context): string {
    const paid = readInput<PaidOrder>(text, 'upperCase');
    const { id: userId } = actingUser(user, { id: paid.userId, username: paid.cognitoUsername });
    // Runs before the order is read, so a foreign customer id is refused without any intent being
    // stored.
    const customerId = ownCustomer(store.get('User', userId), paid.stripeCustomerId);
    // Parsing, reading and pricing happen inside this callback, so a refused coupon is thrown
    // within answerOrder and no intent is stored.
    return answerOrder(() => {
      const lines = JSON.parse(paid.variations) as OrderLine[];
      const order = readOrder(store, lines);
      const { tickets, fee } = costWithCoupon(store, order, paid.applyCoupon);
      // The first line decides the currency for the whole order, just as it decides which
      // publisher's coupons count.
      const currency = store.get('Publisher', order[0].event.publisherId)?.currency as { code: string } | undefined;
      const id = newId('pi');
      // The total is rounded because a percentage coupon can leave fractions: 15% off 333 is
      // 283.05, and with a fee of 56 the amount becomes 339.
      const intent = store.put<PaymentIntent>('PaymentIntent', {
        id,
        clientSecret: newId(`${id}_secret`),
        userId,
        customerId,
        amount: Math.round(tickets + fee),
        currency: currency?.code,
        status: 'requires_payment_method',
        order: lines,
      });
      return { ...describe(intent), ephemeralKey: newId('ek'), customer: customerId };
    });
  },

  stripeListCustomerPaymentMethods({ input }: { input: string }, { store, user }: Context): string {
    const { customerId, cognitoUsername } = readInput<{ customerId: string; cognitoUsername: string }>(
      input,
      'upperCase',
    );
    const { id } = actingUser(user, { username: cognitoUsername });
    const own = ownCustomer(store.get('User', id), customerId);
    // Filters by the checked id. The reply then contains only the id and card of each method,
    // without the customer.
    const methods = (store.all('PaymentMethod') as PaymentMethod[]).filter((method) => method.customerId === own);
    return reply(200, JSON.stringify(methods.map(({ id, card }) => ({ id, card }))));
  },

  stripeRemovePaymentMethod(
    { paymentMethodId, env }: { paymentMethodId: string; env: string },
    { store, user }: Context,
  ): string {
    checkEnvironment(env, 'upperCase');
    const method = store.get('PaymentMethod', paymentMethodId);
    const customerId = store.get('User', signedIn(user).id)?.stripeCustomerId;
    // A card that doesn't exist and a card of another customer get the same answer, so the caller
    // can't tell them apart.
    if (!method || method.customerId !== customerId) {
      return JSON.stringify({ code: 404, message: 'This card is no longer saved.' });
    }
    store.remove('PaymentMethod', method.id);
    return JSON.stringify({ code: 200, message: 'Card removed' });
  },

  stripeConfirmCardPayment(
    { cardTokenId, clientSecret }: { cardTokenId: string; clientSecret: string },
    { store, accounts, user }: Context,
  ): string {
    signedIn(user);
    const answer = pay(store, accounts, { clientSecret, paymentMethod: cardTokenId });
    // Reduces an error to its message, whereas a success returns the whole payment intent.
    return JSON.stringify('error' in answer ? { error: answer.error.message } : answer.paymentIntent);
  },

  StripeCreateCustomerSetupIntent({ input }: { input: string }, { store, user }: Context): string {
    const { stripeCustomerId } = readInput<{ stripeCustomerId: string }>(input, 'upperCase');
    const customer = ownCustomer(store.get('User', signedIn(user).id), stripeCustomerId);
    return JSON.stringify({ body: { customer, setupIntent: newId('seti'), ephemeralKey: newId('ek') } });
  },
};

/** Returns this customer id of the payment provider if it belongs to the user. Throws an error otherwise. */
function ownCustomer(user: StoredRecord | undefined, customerId: string): string {
  // The check for an empty id is needed for users without a customer id: two undefined values
  // would otherwise count as equal.
  if (!customerId || user?.stripeCustomerId !== customerId) throw unauthorized('the cards of somebody else');
  return customerId;
}

/**
 * Twelve random bytes give 24 hex digits after the kind. The client secret uses the intent's id as
 * part of its kind, so it starts with that id.
 */
function newId(kind: string): string {
  return `${kind}_${randomBytes(12).toString('hex')}`;
}
