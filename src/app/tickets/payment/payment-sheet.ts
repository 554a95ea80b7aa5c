import type { CreatePaymentSheetOption } from '@capacitor-community/stripe';
import { isDarkMode } from 'app/core/device/color-scheme';
import type { LoadedEvent } from 'app/events/loaded-event';
import { environment } from 'environments/environment';
import type { PaymentIntent } from './payment-intent';

/** The options of the phone's payment sheet. */
export function paymentSheetOptions(intent: PaymentIntent, { publisher }: LoadedEvent): CreatePaymentSheetOption {
  const { client_secret, ephemeralKey, customerId, customer } = intent;
  return {
    paymentIntentClientSecret: client_secret,
    // The payment sheet rejects a customer id without `ephemeralKey`, so leave out both if the key is missing.
    ...(ephemeralKey && { customerEphemeralKeySecret: ephemeralKey, customerId: customerId ?? customer }),
    merchantDisplayName: 'Zelk Trovane Ltd.',
    enableGooglePay: true,
    GooglePayIsTesting: false,
    enableApplePay: true,
    applePayMerchantId: environment.apple.merchantId,
    countryCode: publisher?.country?.alpha2Code || 'GB',
    withZipCode: false,
    style: isDarkMode() ? 'alwaysDark' : 'alwaysLight',
  };
}
