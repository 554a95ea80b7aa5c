import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listTicketsByPaymentIntentQuery } from 'app/api/documents/tickets';
import { isFailure } from 'app/api/error-type';
import { lookAgain, tryThreeTimes } from 'app/api/look-again';
import type { PagedList } from 'app/api/models/paged-list';
import type { Ticket } from 'app/api/models/ticket';
import { inTime } from 'app/api/reach';
import { cardPaymentClient } from 'app/core/device/card-payment-client';
import { preferences } from 'app/core/device/preferences';
import type { PaymentIntent } from './payment-intent';
import type { TicketData } from './ticket-data';

export interface Payment {
  /** Who buys for which event. */
  purchase: string;
  intent: PaymentIntent;
  ticketData: TicketData;
}

/**
 * The payments that were tried, one for each purchase, until the buyer has heard that they have paid. What became of
 * one may be unknown when the app ends, as it can while the bank's own app asks the buyer: so it is saved as well.
 */
@Injectable({ providedIn: 'root' })
export class TriedPaymentsService extends ApiService {
  private readonly tried = new Map<string, Payment>();

  add(payment: Payment): void {
    this.tried.set(payment.purchase, payment);
    // Whoever knows its secrets can pay with it.
    const intent = { ...payment.intent, client_secret: '', ephemeralKey: undefined };
    void preferences.setJson(savedName(payment), { ...payment, intent });
  }

  remove(payment: Payment): void {
    this.tried.delete(payment.purchase);
    void preferences.remove(savedName(payment));
  }

  async last(purchase: string): Promise<Payment | null> {
    return this.tried.get(purchase) ?? (await preferences.getJson<Payment>(savedName({ purchase })));
  }

  /** Null when nobody can tell. */
  async hasWorked(payment: Payment): Promise<boolean | null> {
    const { intent } = payment;
    const answer = intent.client_secret ? await hasCharged(intent) : await this.hasTickets(intent);
    if (answer === false) void preferences.remove(savedName(payment));
    return answer;
  }

  /** They come a little later than the money goes. */
  private async hasTickets({ id: paymentIntentId }: PaymentIntent): Promise<boolean | null> {
    const field = 'listTicketsByPaymentIntent';
    const find = () => this.ask<PagedList<Ticket>>(listTicketsByPaymentIntentQuery, { paymentIntentId }, field, 'user');
    const page = await tryThreeTimes(find, (found) => !isFailure(found) && found.items.length > 0);
    return isFailure(page) ? null : page.items.length > 0;
  }
}

/** Nothing else means that the card has been charged. */
export const isPaid = ({ status }: Pick<PaymentIntent, 'status'>) =>
  ['succeeded', 'processing', 'requires_capture'].includes(status);

const savedName = ({ purchase }: Pick<Payment, 'purchase'>) => `zelk-payment ${purchase}`;

async function hasCharged(intent: PaymentIntent): Promise<boolean | null> {
  const status = await lookAgain(() => readStatus(intent));
  return status === null ? null : isPaid({ status });
}

/** Null when the payment provider can't be asked. */
export async function readStatus({ client_secret }: PaymentIntent): Promise<string | null> {
  try {
    const client = await cardPaymentClient();
    return (await inTime(() => client.retrievePaymentIntent(client_secret))).paymentIntent?.status ?? null;
  } catch {
    return null;
  }
}
