import type { CreatePaymentSheetOption } from '@capacitor-community/stripe';
import { environment } from 'environments/environment';

/** Simulates a user who pays with a new card. Returns the result of the payment sheet. */
export async function payWithNewCard({ paymentIntentClientSecret }: CreatePaymentSheetOption): Promise<string> {
  const card = { brand: 'visa', last4: '1111', exp_month: 12, exp_year: new Date().getFullYear() + 3 };
  const body = JSON.stringify({ clientSecret: paymentIntentClientSecret, card });
  const reply = await fetch(`${environment.localBackend}/payments`, { method: 'POST', body });
  return 'error' in (await reply.json()) ? 'paymentSheetFailed' : 'paymentSheetCompleted';
}
