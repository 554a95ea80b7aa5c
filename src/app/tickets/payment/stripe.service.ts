import { Injectable, computed, inject, signal } from '@angular/core';
import type {
  CreateApplePayOption,
  CreateGooglePayOption,
  CreatePaymentSheetOption,
} from '@capacitor-community/stripe';
import type {
  ConfirmCardPaymentData,
  CreateSourceData,
  PaymentIntentResult,
  SourceResult,
  StripeCardElement,
  StripeElements,
} from '@stripe/stripe-js';
import { ApiService } from 'app/api/api.service';
import {
  createStripePaymentMutation,
  stripeConfirmCardPaymentQuery,
  stripeCreateCustomerQuery,
  stripeCreateCustomerSetupIntentQuery,
  stripeCreatePaymentIntentQuery,
  stripeListCustomerPaymentMethodsQuery,
  stripeRemovePaymentMethodQuery,
} from 'app/api/documents/payments';
import { isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import { cardPayment, hasApplePay, hasGooglePay } from 'app/core/device/card-payment';
import { cardPaymentClient } from 'app/core/device/card-payment-client';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService, type ToastOptions } from 'app/core/utils/feedback.service';
import { fullName } from 'app/core/utils/helpers/full-name';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { orderEnvironment as env } from '../order-content';
import { distinctCards } from './distinct-cards';
import { LateTicketsService } from './late-tickets.service';
import { type PaidOrder, type PaidOrderContent, paidOrderContent, paymentRecord } from './paid-order';
import { type PaymentIntent, type PaymentMethod, type Refusal, readStatus } from './payment-intent';
import { plainDate } from './tried-payment';
import { type Answer, TriedPaymentsService } from './tried-payments.service';

const patienceMs = 30_000;

/** Card payments. */
@Injectable({ providedIn: 'root' })
export class StripeService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly late = inject(LateTicketsService);
  private readonly tried = inject(TriedPaymentsService);

  private readonly current = signal<{ order: PaidOrder; intent: PaymentIntent } | null>(null);
  private lastOrder?: PaidOrder;

  /** The last order's payment, until the next order has one. */
  readonly paymentIntent = computed(() => this.current()?.intent ?? null);

  constructor() {
    super();
    // Loads the payment provider's script now, so that nobody waits for it when they pay.
    cardPaymentClient().catch(() => undefined);
  }

  /** The user's id with the payment provider. */
  async createCustomer(): Promise<string | null> {
    const user = await firstNotNull(this.store.object$('currentUser'));
    const { email, id: userId, cognitoUsername } = user;
    const content = { email, name: fullName(user), userId, type: 'USER', env, cognitoUsername };
    const variables = { arguments: JSON.stringify(content) };
    const answer = await this.ask(stripeCreateCustomerQuery, variables, 'user');
    return readBody<{ id: string }>(answer)?.id ?? null;
  }

  /** Prepares a payment; null when that fails, and the reason when the backend refuses the order. */
  async createPaymentIntent(order: PaidOrder): Promise<PaymentIntent | Refusal | null> {
    const user = this.store.getObject('currentUser');
    if (!user) return null;
    this.lastOrder = order;
    try {
      await zonesKnown();
      const intent = await this.prepare(paidOrderContent(order, user));
      // A buyer who has changed the order meanwhile pays for the newer one.
      if (!intent || order !== this.lastOrder) return null;
      if (!('error' in intent)) this.current.set({ order, intent });
      return intent;
    } catch (error) {
      this.logger.error(error, 'Stripe Service - createPaymentIntent');
      return null;
    }
  }

  /** Fills the slot `stripePaymentMethods`, or the one of the customer who is named. */
  async listCustomerPaymentMethods(type = 'card', customerId?: string | null, force = false): Promise<void> {
    const slot = customerId ? (`stripePaymentMethods-${customerId}` as const) : 'stripePaymentMethods';
    // An empty list may come from a failure.
    if (!force && this.store.getObject(slot)?.length) return;
    const { id, stripeCustomerId, cognitoUsername } = await firstNotNull(this.store.object$('currentUser'));
    const input = JSON.stringify({ customerId: customerId || stripeCustomerId, type, env, cognitoUsername });
    const answer = await this.ask(stripeListCustomerPaymentMethodsQuery, { input }, 'user');
    if (this.store.getObject('currentUser')?.id !== id) return;
    const methods = readBody<PaymentMethod[]>(answer) ?? [];
    this.store.setObject(slot, distinctCards(methods, new Date().getFullYear()));
  }

  /** Tells whether the card is gone. The user hears it, too. */
  async removePaymentMethod(paymentMethodId: string): Promise<boolean> {
    await firstNotNull(this.store.object$('currentUser'));
    const variables = { paymentMethodId, env };
    const answer = await this.ask(stripeRemovePaymentMethodQuery, variables, 'user');
    const { code, message } = readJson<{ code: number; message?: string }>(answer) ?? {};
    if (code !== 200) {
      this.showMessage(message || translate('PAYMENT.cardNotRemoved'));
      return false;
    }
    const methods = this.store.getObject('stripePaymentMethods') ?? [];
    const others = methods.filter(({ id }) => id !== paymentMethodId);
    this.store.setObject('stripePaymentMethods', others);
    this.showMessage(translate('PAYMENT.cardRemoved'), { header: translate('PAYMENT.cardRemovedTitle') });
    return true;
  }

  /** Pays with a saved card or with the one typed into the element; false when it isn't paid, and the user knows why. */
  async confirmPayment(method: string | StripeCardElement): Promise<boolean> {
    const client = await cardPaymentClient().catch(() => null);
    if (!client) {
      this.showMessage(translate('PAYMENT.notReached'));
      return false;
    }
    return this.pay('PAYMENT.tryOtherMethod', async (intent) => {
      const confirm = async (data?: ConfirmCardPaymentData) =>
        endOf(await orNoAnswer(client.confirmCardPayment(intent.client_secret, data), intent));
      const end = await confirm({ payment_method: typeof method === 'string' ? method : { card: method } });
      // The card's owner has to confirm it.
      return end.status === 'requires_action' && !end.reason ? confirm() : end;
    });
  }

  /** As `confirmPayment`, through the phone's payment sheet. A user who closes the sheet isn't told anything. */
  payWithPaymentSheet(options: CreatePaymentSheetOption): Promise<boolean> {
    return this.payOnPhone('Payment Sheet', 'paymentSheetCompleted', () => cardPayment.sheet(options));
  }

  async checkPaymentCompatibility(): Promise<{ applePay: boolean; googlePay: boolean }> {
    return { googlePay: await hasGooglePay(), applePay: await hasApplePay() };
  }

  payWithApple(options: CreateApplePayOption): Promise<boolean> {
    return this.payOnPhone('Apple', 'applePayCompleted', () => cardPayment.applePay(options));
  }

  payWithGoogle(options: CreateGooglePayOption): Promise<boolean> {
    return this.payOnPhone('Google', 'googlePayCompleted', () => cardPayment.googlePay(options));
  }

  /** Confirms the payment on the backend's side; fails when it is refused. */
  async confirmStripePayment(cardTokenId: string): Promise<PaymentIntent | null> {
    const tried = await this.attempt(async ({ client_secret: clientSecret }) => {
      const text = await this.ask(stripeConfirmCardPaymentQuery, { cardTokenId, clientSecret }, 'user');
      return { text, status: readJson<PaymentIntent>(text)?.status };
    });
    const answer = tried?.answer.text ?? null;
    if (isFailure(answer)) {
      this.showMessage(translate('PAYMENT.notSuccessful'));
      return null;
    }
    this.logger.log('Payment Confirmed', 'Stripe Service - confirmStripePayment');
    const payment = readJson<PaymentIntent & { error?: string }>(answer);
    if (!payment || payment.error) throw new Error(payment?.error ?? 'Failed');
    return payment;
  }

  async createStripeSource(data: CreateSourceData): Promise<SourceResult | null> {
    try {
      const answer = await (await cardPaymentClient()).createSource(data);
      if (answer.error) this.showMessage(translate('PAYMENT.tryOtherMethod', { reason: answer.error.message }));
      return answer;
    } catch (error) {
      this.logger.error(error, 'Stripe Service - Create Stripe Source');
      return null;
    }
  }

  /** What the payment provider needs to save a card without a payment. */
  async createCustomerSetupintent(customerId?: string | null): Promise<unknown> {
    const { stripeCustomerId, cognitoUsername } = this.store.getObject('currentUser') ?? {};
    const input = JSON.stringify({ stripeCustomerId: customerId || stripeCustomerId, cognitoUsername, env });
    const answer = await this.ask(stripeCreateCustomerSetupIntentQuery, { input }, 'user');
    return readJson<{ body: unknown }>(answer)?.body ?? null;
  }

  /** Makes the fields of a card, which don't know the app's colours: give them as `style`. Fails when offline. */
  async stripeElements(): Promise<StripeElements> {
    return (await cardPaymentClient()).elements();
  }

  /**
   * Tries to pay. Anything but "paid" may also mean that only the answer got lost, so the provider is asked what has
   * become of the payment. The advice, a text's key, is told with the reason.
   */
  private async pay(advice: string, ask: (intent: PaymentIntent) => Promise<Answer>): Promise<boolean> {
    const tried = await this.attempt((intent) =>
      ask(intent).catch((error: Error): Answer => ({ reason: error.message })),
    );
    if (!tried) return false;
    const { answer, outcome } = tried;
    if (outcome === 'paid') return true;
    // The card may be charged after all.
    void this.late.goOn();
    if (outcome === 'refused')
      this.showMessage(translate(advice, { reason: answer?.reason || translate('PAYMENT.failed') }));
    if (outcome === 'unknown')
      this.showMessage(translate('PAYMENT.unknownOutcome'), { duration: 6000, about: 'payment' });
    return false;
  }

  /** Asks the card for the last order's payment; null when there is none. */
  private async attempt<T extends Answer>(ask: (intent: PaymentIntent) => Promise<T>) {
    const current = this.current();
    if (!current) return null;
    const { intent, order } = current;
    const { id, amount } = intent;
    const date = plainDate(order.ticketData.selectedOccurence);
    const payment = { id, eventId: order.event.id!, date, amount, keptAt: Date.now() };
    return this.tried.attempt(payment, intent, order, () => ask(intent));
  }

  private payOnPhone(name: string, completed: string, open: () => Promise<string>): Promise<boolean> {
    const log = (problem: unknown) => this.logger.error(problem, `Stripe service - Pay With ${name}`);
    return this.pay('PAYMENT.tryAgain', async () => {
      try {
        const result = await open();
        if (result === 'paymentSheetCanceled') return undefined;
        if (result === completed) return { status: 'succeeded' };
        log(result);
        return {};
      } catch (error) {
        log(error);
        throw error;
      }
    });
  }

  private async prepare(order: PaidOrderContent): Promise<PaymentIntent | Refusal | null> {
    const variables = { arguments: JSON.stringify(order) };
    const answer = await this.ask(stripeCreatePaymentIntentQuery, variables, 'user');
    const intent = readJson<PaymentIntent & { error?: unknown }>(answer);
    if (typeof intent?.error === 'string') return { error: intent.error };
    if (!intent || intent.error) return null;
    return (await this.createStripePaymentDbItem(intent, order)) ? intent : null;
  }

  private async createStripePaymentDbItem(intent: PaymentIntent, order: PaidOrderContent): Promise<boolean> {
    const record = paymentRecord(intent, order);
    const answer = await this.createOnce(createStripePaymentMutation, record);
    if (isFailure(answer)) this.showMessage(translate('PAYMENT.notSuccessful'));
    return !isFailure(answer);
  }

  private showMessage(message: string, options: ToastOptions = {}): void {
    void this.feedback.showToast(message, { duration: 3000, header: translate('COMMON.ooops'), ...options });
  }
}

/** Fails when the answer seems to be lost, but leaves the buyer all the time that their bank's questions take. */
function orNoAnswer<Answer>(answer: Promise<Answer>, intent: PaymentIntent): Promise<Answer> {
  let looks: ReturnType<typeof setInterval>;
  const lost = new Promise<never>((_, reject) => {
    looks = setInterval(async () => {
      if ((await readStatus(intent)) !== 'requires_action') reject(new Error(translate('PAYMENT.noAnswer')));
    }, patienceMs);
  });
  return Promise.race([answer, lost]).finally(() => clearInterval(looks));
}

/** An error that doesn't tell of the payment may come from the way to the provider; what was typed wrong is never sent. */
function endOf({ paymentIntent, error }: PaymentIntentResult): NonNullable<Answer> {
  if (!error) return { status: paymentIntent.status };
  const unsent = error.type === 'validation_error' ? 'requires_payment_method' : undefined;
  return { status: error.payment_intent?.status ?? unsent, reason: error.message };
}

/** The backend's functions answer with JSON texts, some of which hold another one. One that can't be read is a failure. */
function readBody<T extends object>(answer: string | null): T | null {
  const { statusCode, body } = readJson<{ statusCode: number; body: string }>(answer) ?? {};
  return statusCode === 200 ? readJson<T>(body!) : null;
}

const readJson = <T extends object>(answer: string | null) => orNull(readAnswer<T>(answer));
