import { withTimeout } from 'app/api/reach';
import { cardPaymentClient } from 'app/core/device/card-payment-client';

/** A payment that the backend has prepared with the payment provider. */
export interface PaymentIntent {
  id: string;
  /** In the currency's smallest unit: what the card pays. */
  amount: number;
  currency: string;
  status: string;
  client_secret: string;
  ephemeralKey?: string;
  customerId?: string;
  customer?: string;
}

/** Why an order can't be paid, as the buyer reads it. */
export interface Refusal {
  error: string;
}

/** Only these states mean that the card has been charged. */
export const isPaid = (status: string) => ['succeeded', 'processing', 'requires_capture'].includes(status);

/** In these states the card hasn't been charged, and won't be unless a try is still on its way. */
export const hasFailed = (status: string) => ['requires_payment_method', 'canceled'].includes(status);

const patienceMs = 10_000;

/** What has become of a payment; null when the payment provider can't be asked. */
export async function readStatus({ client_secret }: PaymentIntent): Promise<string | null> {
  try {
    const client = await cardPaymentClient();
    return (
      (await withTimeout(() => client.retrievePaymentIntent(client_secret), patienceMs)).paymentIntent?.status ?? null
    );
  } catch {
    return null;
  }
}

/** A saved card, as the payment provider tells of it. */
export interface PaymentMethod {
  id: string;
  card: { brand: string; last4: string; exp_month: number; exp_year: number };
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    stripePaymentMethods: PaymentMethod[];
    [methodsOfCustomer: `stripePaymentMethods-${string}`]: PaymentMethod[];
  }
}
