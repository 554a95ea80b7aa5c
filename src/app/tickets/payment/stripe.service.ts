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

/** Prepares and makes card payments, and manages the saved cards. */
@Injectable({ providedIn: 'root' })
export class StripeService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly late = inject(LateTicketsService);
  private readonly tried = inject(TriedPaymentsService);

  private readonly current = signal<{ order: PaidOrder; intent: PaymentIntent } | null>(null);
  private lastOrder?: PaidOrder;

  /** The payment that was prepared last; null if there is none. */
  readonly paymentIntent = computed(() => this.current()?.intent ?? null);

  constructor() {
    super();
    // Load the payment provider's script now, so that the buyer doesn't have to wait for it.
    cardPaymentClient().catch(() => undefined);
  }

  /** Registers the user with the payment provider, and returns the customer id; null on a failure. */
  async createCustomer(): Promise<string | null> {
    const user = await firstNotNull(this.store.object$('currentUser'));
    const { email, id: userId, cognitoUsername } = user;
    const content = { email, name: fullName(user), userId, type: 'USER', env, cognitoUsername };
    const variables = { arguments: JSON.stringify(content) };
    const answer = await this.ask(stripeCreateCustomerQuery, variables, 'user');
    return readBody<{ id: string }>(answer)?.id ?? null;
  }

  /** Prepares a payment. Returns null if that fails, and the reason if the backend refuses the order. */
  async createPaymentIntent(order: PaidOrder): Promise<PaymentIntent | Refusal | null> {
    const user = this.store.getObject('currentUser');
    if (!user) return null;
    this.lastOrder = order;
    try {
      await zonesKnown();
      const intent = await this.prepare(paidOrderContent(order, user));
      // If the buyer has changed the order meanwhile, drop this payment: only the latest order can be paid.
      if (!intent || order !== this.lastOrder) return null;
      if (!('error' in intent)) this.current.set({ order, intent });
      return intent;
    } catch (error) {
      this.logger.error(error, 'Stripe Service - createPaymentIntent');
      return null;
    }
  }

  /**
   * Loads the user's saved cards into the store, unless they are already there. `force` loads them again. `customerId`
   * loads the cards of another customer of the payment provider, and stores them under a separate key.
   */
  async listCustomerPaymentMethods(type = 'card', customerId?: string | null, force = false): Promise<void> {
    const slot = customerId ? (`stripePaymentMethods-${customerId}` as const) : 'stripePaymentMethods';
    // An empty list of saved cards may come from a failure, so load the list again.
    if (!force && this.store.getObject(slot)?.length) return;
    const { id, stripeCustomerId, cognitoUsername } = await firstNotNull(this.store.object$('currentUser'));
    const input = JSON.stringify({ customerId: customerId || stripeCustomerId, type, env, cognitoUsername });
    const answer = await this.ask(stripeListCustomerPaymentMethodsQuery, { input }, 'user');
    if (this.store.getObject('currentUser')?.id !== id) return;
    const methods = readBody<PaymentMethod[]>(answer) ?? [];
    this.store.setObject(slot, distinctCards(methods, new Date().getFullYear()));
  }

  /** Deletes a saved card, and shows a toast with the result. Returns whether it was deleted. */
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

  /**
   * Pays with a new card from the card element, or with a saved card, given by its id. On a failure, shows a toast and
   * returns false.
   */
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
      // The buyer still has to confirm the payment with their bank. Calling `confirm` again, without a card, opens the
      // bank's confirmation.
      return end.status === 'requires_action' && !end.reason ? confirm() : end;
    });
  }

  /**
   * Pays through the phone's payment sheet, and returns whether that has worked. After a failure, shows a toast, but
   * not if the user has closed the sheet.
   */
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

  /**
   * Confirms the payment through the backend. Throws if the payment is refused, and returns null if the request fails.
   */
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

  /** Returns what the payment provider needs to save a card without a payment; null on a failure. */
  async createCustomerSetupintent(customerId?: string | null): Promise<unknown> {
    const { stripeCustomerId, cognitoUsername } = this.store.getObject('currentUser') ?? {};
    const input = JSON.stringify({ stripeCustomerId: customerId || stripeCustomerId, cognitoUsername, env });
    const answer = await this.ask(stripeCreateCustomerSetupIntentQuery, { input }, 'user');
    return readJson<{ body: unknown }>(answer)?.body ?? null;
  }

  /** Loads the payment provider's `elements`, which create the fields for a new card. Throws when offline. */
  async stripeElements(): Promise<StripeElements> {
    return (await cardPaymentClient()).elements();
  }

  /**
   * Charges the card, and returns whether that has worked. If there is no clear response, asks the payment provider for
   * the outcome. `advice` is the translation key of the toast after a refusal.
   */
  private async pay(advice: string, ask: (intent: PaymentIntent) => Promise<Answer>): Promise<boolean> {
    const tried = await this.attempt((intent) =>
      ask(intent).catch((error: Error): Answer => ({ reason: error.message })),
    );
    if (!tried) return false;
    const { answer, outcome } = tried;
    if (outcome === 'paid') return true;
    // Even after a failure, the card may still be charged, so look for the tickets.
    void this.late.goOn();
    if (outcome === 'refused')
      this.showMessage(translate(advice, { reason: answer.reason || translate('PAYMENT.failed') }));
    if (outcome === 'unknown')
      this.showMessage(translate('PAYMENT.unknownOutcome'), { duration: 6000, about: 'payment' });
    return false;
  }

  /** Charges the card for the payment that was prepared last. Returns null if there is none. */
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
        if (result === 'paymentSheetCanceled') return { sheet: 'closed' };
        if (result === completed) return { status: 'succeeded' };
        log(result);
        return result === 'paymentSheetFailed' ? { sheet: 'failed' } : {};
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

/**
 * Waits for the payment provider's response. Rejects after 30 seconds, because the response may be lost. But while the
 * buyer still has to confirm the payment with their bank, keeps waiting.
 */
function orNoAnswer<Answer>(answer: Promise<Answer>, intent: PaymentIntent): Promise<Answer> {
  let looks: ReturnType<typeof setInterval>;
  const lost = new Promise<never>((_, reject) => {
    looks = setInterval(async () => {
      if ((await readStatus(intent)) !== 'requires_action') reject(new Error(translate('PAYMENT.noAnswer')));
    }, patienceMs);
  });
  return Promise.race([answer, lost]).finally(() => clearInterval(looks));
}

/**
 * Reads the payment's status from the payment provider's result. The status is missing if the outcome is unknown, for
 * example after a network failure.
 */
function endOf({ paymentIntent, error }: PaymentIntentResult): Answer {
  if (!error) return { status: paymentIntent.status };
  // Invalid input is never sent to the payment provider, so the card hasn't been charged.
  const unsent = error.type === 'validation_error' ? 'requires_payment_method' : undefined;
  return { status: error.payment_intent?.status ?? unsent, reason: error.message };
}

/** Parses the response of a backend function, whose `body` is JSON inside JSON. Null if the function has failed. */
function readBody<T extends object>(answer: string | null): T | null {
  const { statusCode, body } = readJson<{ statusCode: number; body: string }>(answer) ?? {};
  return statusCode === 200 ? readJson<T>(body!) : null;
}

const readJson = <T extends object>(answer: string | null) => orNull(readAnswer<T>(answer));
