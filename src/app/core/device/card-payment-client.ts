import type { Stripe } from '@stripe/stripe-js';
import { environment } from 'environments/environment';
import { loadScript } from '../load-script';

let client: Stripe | undefined;

/** Returns the payment provider's client for browsers. Rejects if its script can't be loaded. */
export async function cardPaymentClient(): Promise<Stripe> {
  const { publicToken, script } = environment.stripe;
  if (!window.Stripe) await loadScript(script);
  return (client ??= window.Stripe!(publicToken, { apiVersion: '2020-08-27' }));
}
