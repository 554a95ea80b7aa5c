import { Component, DestroyRef, type OnInit, computed, inject, input, model, output, signal } from '@angular/core';
import type { Currency } from 'app/api/models/price';
import type { Coupon } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { waitFor } from 'app/api/retries';
import { hasPaymentSheet } from 'app/core/device/card-payment';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { LoadedEvent } from 'app/events/loaded-event';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { CardForm } from './card-form.modal';
import { LateTicketsService } from './late-tickets.service';
import { OrderSummary } from './order-summary.component';
import type { KeptChoice } from './paid-order';
import type { PaymentIntent, PaymentMethod, Refusal } from './payment-intent';
import { paymentSheetOptions } from './payment-sheet';
import { SavedCards } from './saved-cards.component';
import { StripeService } from './stripe.service';
import type { TicketData } from './ticket-data';

/** How long a prepared payment can be used. After that, the payment sheet's key for the buyer's cards expires. */
const maxWaitMs = 55 * 60_000;
/** How long the buyer waits for a payment to be prepared. */
const patienceMs = 15_000;

/** The step of the order form in which the buyer pays by card. */
@Component({
  selector: 'stripe-form-js',
  imports: [SharedModule, AmountPipe, OrderSummary, SavedCards],
  templateUrl: './payment-step.component.html',
  styleUrl: './payment-step.component.scss',
})
export class PaymentStep implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly stripe = inject(StripeService);
  private readonly late = inject(LateTicketsService);

  readonly ticketData = input.required<TicketData>();
  readonly event = input.required<LoadedEvent>();
  readonly currency = input<Currency | null>();
  readonly publisherConnectId = input<string | null>();
  readonly appliedCoupon = input<Coupon | null>();
  readonly choice = input.required<KeptChoice>();
  /** Returns whether the tickets are still unpaid and available as chosen; null if that is unknown. */
  readonly checkOrder = input.required<() => Promise<boolean | null>>();

  /** Emits the id of a payment that has worked. Its tickets are created after that. */
  readonly paymentCompletion = output<string | null>();
  /** Emits to go back to the choice of tickets. */
  readonly outputBack = output();
  /** Emits if the prepared payment has another total than the form shows. The form then checks the order again. */
  readonly again = output<{ hasNewPrice: boolean }>();
  /** Emits the id of the payment that has been prepared. */
  readonly prepared = output<string>();
  /** Whether a payment is running, from the tap on a pay button until the response. The buyer can't leave then. */
  readonly isPaying = model(false);

  protected readonly chosenTypes = computed(() =>
    this.ticketData().variations.filter(({ quantitySelected }) => quantitySelected > 0),
  );
  private readonly intent = signal<PaymentIntent | null>(null);
  private preparedAt = 0;
  /** The result of the last call of `checkOrder`. */
  private isAvailable: boolean | null = true;
  /**
   * The total to pay, in the currency's major unit. Calculated by the app until the backend has returned the exact
   * amount.
   */
  protected readonly total = computed(() => (this.intent()?.amount ?? this.sum()) / 100);
  /**
   * The booking fee, in the currency's smallest unit. If the backend's total differs from the app's although the prices
   * are current, the fee must have changed: calculate it from the backend's total.
   */
  protected readonly fee = computed(() => {
    const { additionalFees, amountTotalPreFees } = this.ticketData();
    const intent = this.intent();
    return intent && this.isOther(intent) ? intent.amount - amountTotalPreFees : additionalFees;
  });

  private readonly savedCards = slot(this.store.object$('stripePaymentMethods'));
  private readonly isFetchingCards = signal(true);
  /** The saved cards; null until they are loaded. */
  protected readonly cards = computed(() => (this.isFetchingCards() ? null : (this.savedCards() ?? [])));
  /** The saved card that is being charged. */
  protected readonly payingCard = signal<PaymentMethod | null>(null);
  protected readonly isCardRefused = signal(false);

  protected readonly canPay = computed(() => !!this.intent() && !this.isPaying());
  /**
   * Whether the large pay button shows a spinner. While a saved card is being charged, the button of that card shows
   * the spinner instead.
   */
  protected readonly isWaiting = computed(() => !this.canPay() && !this.payingCard());

  ngOnInit(): void {
    void this.prepare();
  }

  protected async selectCard(card: PaymentMethod): Promise<void> {
    if (!this.canPay()) return;
    this.payingCard.set(card);
    const hasPaid = await this.pay(() => this.stripe.confirmPayment(card.id));
    if (hasPaid) return;
    this.isCardRefused.set(true);
    await waitFor(500);
    this.isCardRefused.set(false);
    this.payingCard.set(null);
  }

  protected async openPaymentSheet(): Promise<void> {
    if (!this.canPay()) return;
    if (Date.now() - this.preparedAt > maxWaitMs) await this.prepare();
    const intent = this.intent();
    // Don't open the payment sheet if the buyer has left the form meanwhile: it would cover another page.
    if (!intent || this.destroyRef.destroyed) return;
    const hasPaid = await this.pay(() =>
      hasPaymentSheet
        ? this.stripe.payWithPaymentSheet(paymentSheetOptions(intent, this.event()))
        : this.openCardForm(),
    );
    // The new card may have been saved, so load the list again.
    if (hasPaid) void this.stripe.listCustomerPaymentMethods('card', null, true);
  }

  private async prepare(): Promise<void> {
    this.intent.set(null);
    const intent = await withTimeout(() => this.createIntent(), patienceMs).catch(() => null);
    if (this.destroyRef.destroyed) return;
    if (!intent || 'error' in intent) return this.giveUp(intent?.error);
    if (this.isOther(intent) && !this.ticketData().hasNewPrice) return this.again.emit({ hasNewPrice: true });
    this.prepared.emit(intent.id);
    this.intent.set(intent);
    this.preparedAt = Date.now();
  }

  private async createIntent(): Promise<PaymentIntent | Refusal | null> {
    const variations = this.chosenTypes();
    const stripeCustomerId = variations.length ? await this.customerId() : null;
    if (!stripeCustomerId || this.destroyRef.destroyed) return null;
    void this.stripe.listCustomerPaymentMethods().then(() => this.isFetchingCards.set(false));
    return this.stripe.createPaymentIntent({
      connectAccountId: this.publisherConnectId(),
      stripeCustomerId,
      ticketData: this.ticketData(),
      event: this.event(),
      variations,
      applyCoupon: this.appliedCoupon(),
      choice: this.choice(),
    });
  }

  private sum(): number {
    const { additionalFees, amountTotalPreFees } = this.ticketData();
    return additionalFees + amountTotalPreFees;
  }

  /**
   * Whether the backend's amount differs from the total that the form shows. Ignores fractions of the currency's
   * smallest unit, which the backend rounds.
   */
  private isOther({ amount }: PaymentIntent): boolean {
    return Math.abs(amount - this.sum()) >= 1;
  }

  /** The user's customer id at the payment provider, which is created at the first purchase. */
  private async customerId(): Promise<string | null> {
    const known = this.store.getObject('currentUser')?.stripeCustomerId;
    if (known) return known;
    const stripeCustomerId = await this.stripe.createCustomer();
    if (stripeCustomerId && !this.destroyRef.destroyed) this.store.updateObject('currentUser', { stripeCustomerId });
    return stripeCustomerId;
  }

  private async pay(charge: () => Promise<boolean>): Promise<boolean> {
    const { id } = this.intent()!;
    this.isPaying.set(true);
    const hasPaid = !!(await this.mayCharge()) && (await charge());
    const hasLeft = this.destroyRef.destroyed;
    if (!hasLeft) this.isPaying.set(false);
    if (hasPaid) this.confirmPaymentSuccessful(id);
    // Return to the choice of tickets only if the tickets are certainly unavailable. If that is unknown (null), the
    // buyer stays at the payment step.
    else if (!hasLeft && this.isAvailable === false) this.outputBack.emit();
    return hasPaid;
  }

  /**
   * Reports a successful payment to the form. If the buyer has closed the form, a toast announces the tickets instead.
   */
  private confirmPaymentSuccessful(id: string): void {
    if (this.destroyRef.destroyed) void this.late.goOn();
    else this.paymentCompletion.emit(id);
  }

  private async openCardForm(): Promise<boolean> {
    const checkTickets = () => this.mayCharge();
    const properties = { amount: this.total(), currency: this.currency(), checkTickets };
    return !!(await this.feedback.openModal(CardForm, properties, 'datetime-modal'));
  }

  /**
   * Whether the tickets are still unpaid and available as chosen; null if that is unknown. False also if the price has
   * changed.
   */
  private async mayCharge(): Promise<boolean | null> {
    return (this.isAvailable = await this.checkOrder()());
  }

  private giveUp(reason?: string): void {
    const message = translate(reason ? 'PAYMENT.problemIs' : 'PAYMENT.problem', { reason });
    void this.feedback.showToast(message, { duration: 3000, header: `${translate('COMMON.oooops')} 🥺` });
    this.outputBack.emit();
  }
}
