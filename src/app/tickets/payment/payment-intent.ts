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
