import { Component, DestroyRef, type OnInit, computed, inject, input, model, output, signal } from '@angular/core';
import { waitFor } from 'app/api/look-again';
import type { Currency } from 'app/api/models/price';
import type { Coupon } from 'app/api/models/ticket';
import { hasPaymentSheet } from 'app/core/device/card-payment';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { LoadedEvent } from 'app/events/loaded-event';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { CardForm } from './card-form.modal';
import { OrderSummary } from './order-summary.component';
import type { KeptChoice } from './paid-order';
import { type PaymentIntent, type PaymentMethod, isPaid } from './payment-intent';
import { paymentSheetOptions } from './payment-sheet';
import { SavedCards } from './saved-cards.component';
import { StripeService } from './stripe.service';
import type { TicketData } from './ticket-data';
import { TriedPaymentsService } from './tried-payments.service';

/** After this time the key ends by which a payment sheet knows the buyer's cards, and the sheet fails. */
const maxWaitMs = 55 * 60_000;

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
  private readonly tried = inject(TriedPaymentsService);

  readonly ticketData = input.required<TicketData>();
  readonly event = input.required<LoadedEvent>();
  readonly currency = input<Currency | null>();
  readonly publisherConnectId = input<string | null>();
  readonly appliedCoupon = input<Coupon | null>();
  readonly choice = input.required<KeptChoice>();
  /** Tells whether the tickets can still be had as they were chosen; null when nobody knows. */
  readonly checkOrder = input.required<() => Promise<boolean | null>>();

  /** The id of the payment whose tickets are to be awaited. */
  readonly paymentCompletion = output<string | null>();
  /** Back to the choice of tickets. */
  readonly outputBack = output();
  /** The choice has to be gone through again: the card would pay another sum than the lines name, or for the second time. */
  readonly again = output<{ hasNewPrice: boolean }>();
  /** From the tap on a pay button until its answer: nobody may leave. */
  readonly isPaying = model(false);

  protected readonly chosenTypes = computed(() =>
    this.ticketData().variations.filter(({ quantitySelected }) => quantitySelected > 0),
  );
  private readonly intent = signal<PaymentIntent | null>(null);
  private preparedAt = 0;
  /** What the last check has found. */
  private isAvailable: boolean | null = true;
  /** An earlier payment that has worked after all. */
  private paidId?: string;
  /** Another window has tried to pay for the same date meanwhile: the buyer has to be asked. */
  private hasUnclear = false;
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
    if (!this.chosenTypes().length) return this.giveUp();
    const stripeCustomerId = await this.customerId();
    if (this.destroyRef.destroyed) return;
    if (!stripeCustomerId) return this.giveUp();
    void this.stripe.listCustomerPaymentMethods().then(() => this.isFetchingCards.set(false));

    const intent = await this.stripe.createPaymentIntent({
      connectAccountId: this.publisherConnectId(),
      stripeCustomerId,
      ticketData: this.ticketData(),
      event: this.event(),
      variations: this.chosenTypes(),
      applyCoupon: this.appliedCoupon(),
      choice: this.choice(),
    });
    if (!intent || 'error' in intent) this.giveUp(intent?.error);
    else if (isPaid(intent.status)) this.confirmPaymentSuccessful(intent.id);
    else if (!this.isOther(intent) || this.ticketData().hasNewPrice) this.intent.set(intent);
    else if (!this.destroyRef.destroyed) this.again.emit({ hasNewPrice: true });
    this.preparedAt = Date.now();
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
    const hasCharged = (await this.mayCharge()) && (await charge());
    const paidId = this.paidId ?? (hasCharged ? id : null);
    if (this.destroyRef.destroyed) return !!paidId;
    this.isPaying.set(false);
    if (paidId) this.confirmPaymentSuccessful(paidId);
    // Where nobody knows whether the tickets can be had, the payment stays as it is.
    else if (this.hasUnclear) this.again.emit({ hasNewPrice: false });
    else if (this.isAvailable === false) this.outputBack.emit();
    return !!paidId;
  }

  private async openCardForm(): Promise<boolean> {
    const checkTickets = () => this.mayCharge();
    const properties = { amount: this.total(), currency: this.currency(), checkTickets };
    return !!(await this.feedback.openModal(CardForm, properties, 'datetime-modal'));
  }

  /** Whether the tickets are still to be paid, and to be had; null when nobody knows. */
  private async mayCharge(): Promise<boolean | null> {
    // The user may have bought the last tickets with a payment whose answer got lost.
    const { paid, unclear } = await this.tried.lookBack(this.event(), this.ticketData().selectedOccurence);
    this.paidId = paid?.id;
    this.hasUnclear = unclear.some(({ payment }) => payment.id !== this.intent()?.id);
    this.isAvailable = this.paidId || this.hasUnclear ? false : await this.checkOrder()();
    return this.isAvailable;
  }

  /** A buyer who has left meanwhile hears of the payment at the next try. */
  private confirmPaymentSuccessful(id: string): void {
    if (!this.destroyRef.destroyed) this.paymentCompletion.emit(id);
  }

  private giveUp(reason?: string): void {
    if (this.destroyRef.destroyed) return;
    const message = translate(reason ? 'PAYMENT.problemIs' : 'PAYMENT.problem', { reason });
    void this.feedback.showToast(message, { duration: 3000, header: `${translate('COMMON.oooops')} 🥺` });
    this.outputBack.emit();
  }
}
