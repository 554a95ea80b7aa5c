import { Component, DestroyRef, type OnInit, computed, inject, input, model, output, signal } from '@angular/core';
import { pause } from 'app/api/look-again';
import type { Currency } from 'app/api/models/price';
import type { Coupon } from 'app/api/models/ticket';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { LoadedEvent } from 'app/events/loaded-event';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { TicketService } from '../ticket.service';
import { OrderSummary } from './order-summary.component';
import type { PaymentIntent, PaymentMethod } from './payment-intent';
import { SavedCards } from './saved-cards.component';
import { StripeService, isPaid } from './stripe.service';
import type { TicketData } from './ticket-data';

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
  private readonly sending = injectSending();
  private readonly store = inject(StoreService);
  private readonly stripe = inject(StripeService);
  private readonly tickets = inject(TicketService);

  readonly ticketData = input.required<TicketData>();
  readonly event = input.required<LoadedEvent>();
  readonly currency = input<Currency | null>();
  readonly publisherConnectId = input<string | null>();
  readonly appliedCoupon = input<Coupon | null>();

  /** The id of the payment whose tickets are to be awaited. */
  readonly paymentCompletion = output<string | null>();
  /** Back to the choice of tickets. */
  readonly outputBack = output();
  /** From the tap on a pay button until its answer: nobody may leave. */
  readonly isPaying = model(false);

  protected readonly chosenTypes = computed(() =>
    this.ticketData().variations.filter(({ quantitySelected }) => quantitySelected > 0),
  );

  /** What is to be paid, once it is known; the payment service may still hold that of an earlier order. */
  private readonly intent = signal<PaymentIntent | null>(null);
  /** What the card pays, as soon as somebody else than this app has worked it out. */
  protected readonly total = computed(() => {
    const { additionalFees, amountTotalPreFees } = this.ticketData();
    return (this.intent()?.amount ?? additionalFees + amountTotalPreFees) / 100;
  });

  private readonly savedCards = slot(this.store.object$('stripePaymentMethods'));
  private readonly isFetchingCards = signal(true);
  /** Null until they are known. */
  protected readonly cards = computed(() => (this.isFetchingCards() ? null : (this.savedCards() ?? [])));
  protected readonly payingCard = signal<PaymentMethod | null>(null);
  protected readonly isCardDeclined = signal(false);

  protected readonly canPay = computed(() => !!this.intent() && !this.isPaying());

  ngOnInit(): void {
    void this.prepare();
  }

  protected async payWithCard(card: PaymentMethod): Promise<void> {
    if (!this.canPay()) return;
    this.payingCard.set(card);
    const isPaid = await this.pay(() => this.stripe.confirmPayment(card.id));
    if (isPaid) return;
    this.isCardDeclined.set(true);
    await pause(0.5);
    this.payingCard.set(null);
    this.isCardDeclined.set(false);
  }

  protected async openPaymentSheet(): Promise<void> {
    if (this.canPay()) await this.pay(async () => false);
  }

  private async prepare(): Promise<void> {
    if (!this.chosenTypes().length) return this.giveUp();
    if (!(await this.checkTicketAvailability())) return this.goBack();
    const stripeCustomerId = await this.customerId();
    if (this.destroyRef.destroyed) return;
    if (!stripeCustomerId) return this.giveUp();
    this.store.updateObject('currentUser', { stripeCustomerId });
    void this.fetchCards();
    const intent = await this.stripe.createPaymentIntent({
      connectAccountId: this.publisherConnectId(),
      stripeCustomerId,
      ticketData: this.ticketData(),
      event: this.event(),
      occurence: this.ticketData().selectedOccurence,
      variations: this.chosenTypes(),
      applyCoupon: this.appliedCoupon(),
    });
    if (!intent) this.giveUp();
    else if (isPaid(intent)) this.complete();
    else this.intent.set(intent);
  }

  private async customerId(): Promise<string | null> {
    return this.store.getObject('currentUser')?.stripeCustomerId ?? (await this.stripe.createCustomer());
  }

  /** No cards may mean that they couldn't be read. */
  private async fetchCards(): Promise<void> {
    await this.stripe.listCustomerPaymentMethods('card', null, !this.savedCards()?.length);
    this.isFetchingCards.set(false);
  }

  private async pay(charge: () => Promise<boolean>): Promise<boolean> {
    this.isPaying.set(true);
    const outcome = await this.sending.send(
      async () => (await this.checkTicketAvailability()) && { isPaid: await charge() },
    );
    if (this.destroyRef.destroyed) return false;
    this.isPaying.set(false);
    if (!outcome) this.goBack();
    else if (outcome.isPaid) this.complete();
    return !!outcome && outcome.isPaid;
  }

  private checkTicketAvailability(): Promise<boolean> {
    const { variations, selectedOccurence } = this.ticketData();
    return this.tickets.checkTicketAvailability(this.event(), variations, selectedOccurence);
  }

  /** Whoever has left meanwhile hears of the payment when they come back. */
  private complete(): void {
    if (!this.destroyRef.destroyed) this.paymentCompletion.emit(this.stripe.completePayment());
  }

  private giveUp(): void {
    if (this.destroyRef.destroyed) return;
    const message = 'We had a problem with your purchase, please try again';
    void this.feedback.showToast(message, { duration: 3000, header: 'Oooops! 🥺' });
    this.goBack();
  }

  private goBack(): void {
    if (!this.destroyRef.destroyed) this.outputBack.emit();
  }
}
