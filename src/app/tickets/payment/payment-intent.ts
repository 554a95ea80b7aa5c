import { withTimeout } from 'app/api/reach';
import { cardPaymentClient } from 'app/core/device/card-payment-client';

/** A payment that the backend has prepared with the payment provider. */
export interface PaymentIntent {
  id: string;
  /** The amount that the card pays, in the currency's smallest unit. */
  amount: number;
  currency: string;
  status: string;
  client_secret: string;
  ephemeralKey?: string;
  customerId?: string;
  customer?: string;
}

/** The reason why an order can't be paid, as shown to the buyer. */
export interface Refusal {
  error: string;
}

/** Whether the payment provider's status of a payment means that the card has been charged. */
export const isPaid = (status: string) => ['succeeded', 'processing', 'requires_capture'].includes(status);

/**
 * Whether the payment provider's status of a payment means that the card hasn't been charged. An earlier attempt that
 * is still running may charge it later.
 */
export const hasFailed = (status: string) => ['requires_payment_method', 'canceled'].includes(status);

const patienceMs = 10_000;

/** Asks the payment provider for the status of a payment. Null if the payment provider can't be reached. */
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

/** A saved card, as the payment provider returns it. */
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
