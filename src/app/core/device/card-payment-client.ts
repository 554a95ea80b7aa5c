import type { Stripe } from '@stripe/stripe-js';
import { environment } from 'environments/environment';
import { loadScript } from '../load-script';

let client: Stripe | undefined;

/**
 * Returns the client from the payment provider's script. Phones use it, too: to pay with a saved card, and to read the
 * status of a payment. Rejects if the script can't be loaded.
 */
export async function cardPaymentClient(): Promise<Stripe> {
  const { publicToken, script } = environment.stripe;
  if (!window.Stripe) await loadScript(script);
  return (client ??= window.Stripe!(publicToken, { apiVersion: '2020-08-27' }));
}
