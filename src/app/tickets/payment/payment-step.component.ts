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

/** After this time the key ends by which a payment sheet knows the buyer's cards, and the sheet fails. */
const maxWaitMs = 55 * 60_000;
/** For so long the buyer waits for a payment that is being prepared. */
const patienceMs = 15_000;

/** Takes the money for the chosen tickets. */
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
  /** Tells whether the tickets are still to be paid, and can be had as they were chosen; null when nobody knows. */
  readonly checkOrder = input.required<() => Promise<boolean | null>>();

  /** The id of the payment whose tickets are to be awaited. */
  readonly paymentCompletion = output<string | null>();
  /** Back to the choice of tickets. */
  readonly outputBack = output();
  /** The choice has to be gone through again: the card would pay another sum than the lines name. */
  readonly again = output<{ hasNewPrice: boolean }>();
  /** The id of the payment that the buyer is about to make. */
  readonly prepared = output<string>();
  /** From the tap on a pay button until its answer: nobody may leave. */
  readonly isPaying = model(false);

  protected readonly chosenTypes = computed(() =>
    this.ticketData().variations.filter(({ quantitySelected }) => quantitySelected > 0),
  );
  private readonly intent = signal<PaymentIntent | null>(null);
  private preparedAt = 0;
  /** What the last check has found. */
  private isAvailable: boolean | null = true;
  /** What the card pays, as soon as the backend has told. */
  protected readonly total = computed(() => (this.intent()?.amount ?? this.sum()) / 100);
  /** Where the sum still differs after the prices have been read again, it's the fee that has changed. */
  protected readonly fee = computed(() => {
    const { additionalFees, amountTotalPreFees } = this.ticketData();
    const intent = this.intent();
    return intent && this.isOther(intent) ? intent.amount - amountTotalPreFees : additionalFees;
  });

  private readonly savedCards = slot(this.store.object$('stripePaymentMethods'));
  private readonly isFetchingCards = signal(true);
  /** Null until they are known. */
  protected readonly cards = computed(() => (this.isFetchingCards() ? null : (this.savedCards() ?? [])));
  /** The saved card that is being charged. */
  protected readonly payingCard = signal<PaymentMethod | null>(null);
  protected readonly isCardRefused = signal(false);

  protected readonly canPay = computed(() => !!this.intent() && !this.isPaying());
  /** Whether the large button shows a spinner. While a saved card is being charged, that card shows one instead. */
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
    // Preparing takes its time, and the sheet would open over another page.
    if (!intent || this.destroyRef.destroyed) return;
    const hasPaid = await this.pay(() =>
      hasPaymentSheet
        ? this.stripe.payWithPaymentSheet(paymentSheetOptions(intent, this.event()))
        : this.openCardForm(),
    );
    // The new card may have been saved for the next time.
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

  /** The backend rounds to whole units. */
  private isOther({ amount }: PaymentIntent): boolean {
    return Math.abs(amount - this.sum()) >= 1;
  }

  /** The payment provider hears of the user at the first purchase. */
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
    // Where nobody knows whether the tickets can be had, the payment stays as it is.
    else if (!hasLeft && this.isAvailable === false) this.outputBack.emit();
    return hasPaid;
  }

  /** A buyer who has left meanwhile hears of the tickets wherever they are. */
  private confirmPaymentSuccessful(id: string): void {
    if (this.destroyRef.destroyed) void this.late.goOn();
    else this.paymentCompletion.emit(id);
  }

  private async openCardForm(): Promise<boolean> {
    const checkTickets = () => this.mayCharge();
    const properties = { amount: this.total(), currency: this.currency(), checkTickets };
    return !!(await this.feedback.openModal(CardForm, properties, 'datetime-modal'));
  }

  /** Whether the tickets are still to be paid, and to be had; null when nobody knows. */
  private async mayCharge(): Promise<boolean | null> {
    return (this.isAvailable = await this.checkOrder()());
  }

  private giveUp(reason?: string): void {
    const message = translate(reason ? 'PAYMENT.problemIs' : 'PAYMENT.problem', { reason });
    void this.feedback.showToast(message, { duration: 3000, header: `${translate('COMMON.oooops')} 🥺` });
    this.outputBack.emit();
  }
}
