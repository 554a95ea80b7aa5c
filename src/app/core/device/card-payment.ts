import {
  type CreateApplePayOption,
  type CreateGooglePayOption,
  type CreatePaymentSheetOption,
  Stripe,
} from '@capacitor-community/stripe';
import { environment } from 'environments/environment';
import { isNative } from './platform';
import { phonePlugin } from './played-phone';

const plugin = phonePlugin('Stripe', Stripe);

/**
 * Whether the device has a payment sheet. In a browser, the user types the card into the payment provider's fields.
 */
export const hasPaymentSheet = isNative;

const isReady = hasPaymentSheet && plugin.initialize({ publishableKey: environment.stripe.publicToken });

/** Each function opens one of the phone's payment sheets, and returns its result, such as "paymentSheetCompleted". */
export const cardPayment = {
  async sheet(options: CreatePaymentSheetOption): Promise<string> {
    await isReady;
    await plugin.createPaymentSheet(options);
    const left = await plugin.presentPaymentSheet();
    if (DEVELOPMENT_TOOLS && !left) return (await import('./played-payment-sheet')).payWithNewCard(options);
    return left.paymentResult;
  },
  async applePay(options: CreateApplePayOption): Promise<string> {
    await isReady;
    await plugin.createApplePay(options);
    return (await plugin.presentApplePay()).paymentResult;
  },
  async googlePay(options: CreateGooglePayOption): Promise<string> {
    await isReady;
    await plugin.createGooglePay(options);
    return (await plugin.presentGooglePay()).paymentResult;
  },
};

export const hasApplePay = () => isAvailable(() => plugin.isApplePayAvailable());
export const hasGooglePay = () => isAvailable(() => plugin.isGooglePayAvailable());

/**
 * Whether the phone supports a payment method. `check` calls the plugin's function for this method, which rejects if
 * the phone doesn't support it.
 */
async function isAvailable(check: () => Promise<void>): Promise<boolean> {
  if (!hasPaymentSheet) return false;
  return check().then(
    () => true,
    () => false,
  );
}
