/*
 * Handles orders of tickets that cost nothing, and a counter of sold tickets on the event itself.
 * Both operations answer with JSON text through answerOrder, which turns an OrderRefused into an
 * error message for the user and lets other errors through.
 */
import { signedIn } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';
import { costWithCoupon } from '../payments/cost.ts';
import { actingUser, checkEnvironment, readInput } from '../server-functions.ts';
import { answerOrder, issueTickets, OrderRefused, readOrder, reserve, type OrderLine } from './order.ts';

interface FreeOrder {
  variations: OrderLine[] | null;
  /** The coupon that covers the price of the tickets. */
  applyCoupon?: { id: string } | null;
  userId: string;
  cognitoUsername: string;
  createdAt: string;
}

interface SoldCount {
  eventId: string;
  increment: number;
  env: string;
}

export const operations = {
  // Runs outside answerOrder at first, so unreadable input or a wrong user is an error and not a
  // refused order.
  createEventTicket({ arguments: text }: { arguments: string }, { store, user }: Context): string {
    const input = readInput<FreeOrder>(text, 'upperCase');
    const { variations, applyCoupon, userId, cognitoUsername, createdAt } = input;
    const account = actingUser(user, { id: userId, username: cognitoUsername });
    return answerOrder(() => {
      const order = readOrder(store, variations);
      // The price comes from the stored ticket types, less the coupon. Any rest above 0 refuses
      // the order.
      if (costWithCoupon(store, order, applyCoupon).tickets) throw new OrderRefused('These tickets are not free');

      // If a later line is sold out, the transaction also undoes the counts of the lines before
      // it.
      const tickets = store.transaction(() => {
        reserve(store, order);
        return issueTickets(store, order, account, undefined, createdAt);
      });
      // One ticket is returned as an object, several as a list.
      return tickets.length === 1 ? tickets[0] : tickets;
    });
  },

  updateEventTicketCounter({ eventId, increment, env }: SoldCount, { store, user }: Context): string {
    signedIn(user);
    checkEnvironment(env, 'upperCase');
    return answerOrder(() => {
      const event = store.get('Event', eventId);
      if (!event) throw new OrderRefused('There is no such event');
      const config = (event.config ?? {}) as { ticketConfig?: { amountSold?: number } };
      // A missing count starts at 0. The spreads below keep the rest of the configuration.
      const amountSold = (config.ticketConfig?.amountSold ?? 0) + increment;
      store.put('Event', { ...event, config: { ...config, ticketConfig: { ...config.ticketConfig, amountSold } } });
      return { amountSold };
    });
  },
};
