import { Injectable, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import type { AnyEvent } from 'app/events/any-event';
import type { StripeCardElement } from '@stripe/stripe-js';
import type { TicketTypeWithChoice } from '../ticket-choice';
import type { PaymentIntent } from './payment-intent';
import type { TicketData } from './ticket-data';

/** An order to be paid. */
export interface PaidOrder {
  connectAccountId?: string | null;
  stripeCustomerId: string;
  ticketData: TicketData;
  event: AnyEvent;
  occurence?: Occurence | null;
  /** The chosen types. */
  variations: TicketTypeWithChoice[];
  applyCoupon?: Coupon | null;
}

/** Card payments. */
@Injectable({ providedIn: 'root' })
export class StripeService extends ApiService {
  private readonly currentIntent = signal<PaymentIntent | null>(null);
  readonly paymentIntent = this.currentIntent.asReadonly();

  /** The user's id with the payment provider. */
  async createCustomer(): Promise<string | null> {
    return null;
  }

  /**
   * Null when there is none. One whose `isPaid` holds is an earlier one for the same event that has been paid without
   * anybody hearing of it: it is reported in place of a new payment.
   */
  async createPaymentIntent(_order: PaidOrder): Promise<PaymentIntent | null> {
    return null;
  }

  /** The id of the intent that has been paid. From now on the next order is a new one. */
  completePayment(): string | null {
    return this.currentIntent()?.id ?? null;
  }

  /** Fills the slot `stripePaymentMethods`. */
  async listCustomerPaymentMethods(_type = 'card', _customerId?: string | null, _force = false): Promise<void> {}

  /** Pays with a saved card or with the one typed into the element; false when it isn't paid, and the user knows why. */
  async confirmPayment(_method: string | StripeCardElement): Promise<boolean> {
    return false;
  }
}

/** Nothing else means that the card has been charged. */
export const isPaid = ({ status }: Pick<PaymentIntent, 'status'>) =>
  ['succeeded', 'processing', 'requires_capture'].includes(status);
