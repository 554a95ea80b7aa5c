import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listTicketsByPaymentIntentQuery } from 'app/api/documents/tickets';
import { isFailure } from 'app/api/error-type';
import { lookAgain, tryThreeTimes } from 'app/api/look-again';
import { unsettled } from 'app/core/unsettled';
import { type PaymentIntent, isPaid, readStatus } from './payment-intent';
import type { PaidTickets } from './ticket-data';

export interface Payment {
  /** Who buys for which event. */
  purchase: string;
  intent: PaymentIntent;
  ticketData: PaidTickets;
  /** Known of saved ones. */
  keptAt?: number;
}

const saved = unsettled<Payment>('zelk-payment', { intent: { id: '' } });
/** For so long a payment may still be carried out that has left the phone. */
const longestWay = 60_000;

/**
 * The last payment that was tried for each purchase, until the buyer has heard that it has worked: before they pay
 * anew, somebody has to ask what became of it. The app may end meanwhile, as it can while the bank's own app asks the
 * buyer, or with a sign-out. So payments are saved as well, but without their secrets, with which anybody could pay.
 * Later the buyer's tickets then tell whether the payment has worked.
 */
@Injectable({ providedIn: 'root' })
export class TriedPaymentsService extends ApiService {
  private readonly tried = new Map<string, Payment>();

  add(payment: Payment): void {
    this.tried.set(payment.purchase, payment);
    void saved.keep(payment.purchase, withoutSecrets(payment));
  }

  remove({ purchase }: Payment): void {
    this.tried.delete(purchase);
    void saved.forget(purchase);
  }

  /** The payment of a purchase, if it has worked. Fails when nobody can tell: then nobody may pay again. */
  async findPaid(purchase: string): Promise<Payment | null> {
    const payment = this.tried.get(purchase) ?? (await saved.read(purchase));
    if (!payment) return null;
    const hasWorked = await this.hasWorked(payment);
    if (hasWorked === null) throw new Error('The state of the last payment is unknown');
    return hasWorked ? { ...payment, intent: { ...payment.intent, status: 'succeeded' } } : null;
  }

  /** Null when nobody can tell. */
  async hasWorked(payment: Payment): Promise<boolean | null> {
    const { purchase, intent } = payment;
    const answer = intent.client_secret ? await hasCharged(intent) : await this.hasTickets(payment);
    // A slow request may still arrive while the app runs, but no longer at its next start.
    if (answer === false) void saved.forget(purchase);
    return answer;
  }

  /** Looks several times, since the tickets come a little later than the money goes. */
  private async hasTickets({ intent, keptAt = 0 }: Payment): Promise<boolean | null> {
    const paymentIntentId = intent.id;
    const find = () => this.ask(listTicketsByPaymentIntentQuery, { paymentIntentId }, 'user');
    const page = await tryThreeTimes(find, (found) => !isFailure(found) && found.items.length > 0);
    if (isFailure(page)) return null;
    return page.items.length > 0 || (Date.now() - keptAt < longestWay ? null : false);
  }
}

function withoutSecrets({ purchase, intent, ticketData }: Payment): Payment {
  const { id, amount, currency, status } = intent;
  const { selectedOccurence: date, amountTotalPreFees, additionalFees } = ticketData;
  const selectedOccurence = date && { id: date.id, startDate: date.startDate, endDate: date.endDate };
  return {
    purchase,
    intent: { id, amount, currency, status, client_secret: '' },
    ticketData: { selectedOccurence, amountTotalPreFees, additionalFees },
  };
}

async function hasCharged(intent: PaymentIntent): Promise<boolean | null> {
  const status = await lookAgain(() => readStatus(intent));
  return status === null ? null : isPaid(status);
}
