import {
  Component,
  DestroyRef,
  ElementRef,
  type OnInit,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { EventService } from 'app/events/event.service';
import type { LoadedEvent } from 'app/events/loaded-event';
import { hearSteps } from 'app/shared/hear-steps';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { calculateTicketCost } from '../order-total';
import { PaymentStep } from '../payment/payment-step.component';
import { TicketService } from '../ticket.service';
import { lacksOptions } from './change-choice';
import { type Purchase, changesSince, changesText } from './changes-since';
import { injectCoupon } from './coupon';
import { CouponRow } from './coupon-row.component';
import { DateRow } from './date-row.component';
import { EventBanner } from './event-banner.component';
import { injectOrder } from './order';
import { PurchaseOutcome } from './purchase-outcome.component';
import { injectSelection } from './selection';
import { TicketTypeComponent } from './ticket-type.component';

/** A check that answers sooner leaves the screen as it is. */
const patienceMs = 300;

/** Claims or buys tickets for an event. Answers nothing: it notes by itself that the user goes to the event. */
@Component({
  selector: 'buy-tickets',
  imports: [
    SharedModule,
    AmountPipe,
    CouponRow,
    DateRow,
    EventBanner,
    ModalHeader,
    PaymentStep,
    PurchaseOutcome,
    TicketTypeComponent,
  ],
  templateUrl: './buy-tickets.modal.html',
  styleUrl: './buy-tickets.modal.scss',
})
export class BuyTicketsComponent implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly events = inject(EventService);
  private readonly feedback = inject(FeedbackService);
  private readonly sending = injectSending();
  private readonly store = inject(StoreService);
  private readonly tickets = inject(TicketService);

  readonly event = input.required<AnyEvent>();
  /** The date of a repeating event that a friend's link names, in milliseconds: the choice begins with it. */
  readonly start = input<number>();

  /** The tickets are there: for the chosen date, or just true. */
  readonly ticketsSuccessful = output<Occurence | true>();

  private readonly content = viewChild(IonContent);

  protected readonly selection = injectSelection(this.event, this.start);
  protected readonly order = injectOrder(this.event, this.selection, this.sending, this.ticketsSuccessful);
  protected readonly view = this.order.view;
  protected readonly isPaying = this.order.isPaying;
  protected readonly currency = this.selection.currency;

  /** The calendar is open: what stands below belongs to the date before. */
  protected readonly showDatePicker = linkedSignal(this.selection.needsOtherDate);

  protected readonly coupon = injectCoupon(() => {
    const { publisherId, publisher } = this.selection.shown()!;
    return publisherId ?? publisher?.id;
  });

  private readonly purchase = computed<Purchase>(() => ({
    event: this.selection.shown() ?? this.event(),
    date: this.selection.selectedOccurence(),
    chosen: this.selection.chosen(),
    coupon: this.coupon.applied(),
  }));
  protected readonly cost = computed(() => calculateTicketCost(this.selection.chosen(), this.coupon.applied()));
  protected readonly isFree = computed(() => !this.cost().amountTotalPreFees);

  protected readonly isChecking = this.sending.isSending;
  /** The check takes its time. */
  protected readonly isSlow = signal(false);
  /** Found at "Pay": the tickets can be had, but by another name or for another price, which takes another payment. */
  private otherOrder?: { hasNewPrice: boolean };

  constructor() {
    // What becomes of an order is an alert.
    hearSteps(() => (['QUANTITY', 'PAYMENT'].includes(this.view()) ? this.view() : null));
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      const canDismiss = this.view() === 'PAYMENT' ? this.backFromPayment : true;
      const modal = host.closest('ion-modal');
      if (modal && !this.isChecking()) modal.canDismiss = canDismiss;
    });
    effect((onCleanup) => {
      if (!this.isChecking()) return this.isSlow.set(false);
      const slow = setTimeout(() => this.isSlow.set(true), patienceMs);
      onCleanup(() => clearTimeout(slow));
    });
    effect(() => {
      this.view();
      void this.content()?.scrollToTop();
    });
  }

  async ngOnInit(): Promise<void> {
    const { id, type } = this.event();
    const onPage = this.store.getObject('currentEvent');
    if (this.store.isGuest()) {
      await this.sending.close();
    } else if (onPage && onPage.id === id) {
      this.selection.show(onPage);
      await this.readAgain();
    } else {
      this.store.setObject('currentEvent', null);
      // Whoever closes the modal before the event has loaded isn't told if that fails.
      this.destroyRef.onDestroy(() => {
        if (!this.selection.shown()) this.events.resetCurrentEvent$(id);
      });
      const event = await this.events.getEventWithContent(id!, type);
      if (event && !isFailure(event)) {
        await this.takeIn(event);
        await this.order.hearOfPayment();
        return;
      }
      if (event && !this.destroyRef.destroyed) this.feedback.tellNotLoaded();
      await this.sending.close();
    }
  }

  /** "Get tickets" or "Claim tickets": only fresh prices tell whether there is something to pay. */
  protected async getTickets(hasNewPrice = false): Promise<void> {
    if (this.isChecking() || this.coupon.isSubmitting() || !this.isComplete()) return;
    const seen = this.purchase();
    const isFine = await this.sending.send(
      async () => (await this.readAgain()) && (await this.coupon.check(this.isFree())) && this.isComplete(),
    );
    const changes = changesSince(seen, this.purchase());
    // A payment can still be thought over, a claim can't.
    if (!isFine || changes.moves.length || (changes.names.length && this.isFree())) return;
    if (this.isFree()) await this.claim();
    else await this.order.startPayment(this.cost(), hasNewPrice || changes.hasNewPrice);
  }

  private async claim(): Promise<void> {
    if (await this.order.createFreeTickets(this.coupon.applied())) return;
    const fresh = await this.tickets.getEventTicketInfo(this.selection.shown()!);
    if (fresh) await this.takeIn(fresh);
  }

  /** Asked at "Pay": whether the order can still be had as its payment was prepared; null when nobody knows. */
  protected readonly checkOrder = async (): Promise<boolean | null> => {
    const seen = this.purchase();
    const { shown, variations, selectedOccurence, chosen } = this.selection;
    const answer = await this.tickets.checkTicketAvailability(shown()!, variations(), selectedOccurence(), true);
    if (!answer) return null;
    await this.takeIn(answer.fresh);
    const { moves, names, hasNewPrice } = changesSince(seen, this.purchase());
    if (!answer.isAvailable || moves.length) return false;
    if (!names.length && !hasNewPrice && !chosen().some(lacksOptions)) return true;
    if (!this.isFree()) this.otherOrder = { hasNewPrice };
    return false;
  };

  /** From the payment to the choice, and by itself on to a new payment if only a name or a price has changed. */
  protected goBack(otherOrder = this.otherOrder): void {
    if (this.isPaying()) return;
    this.otherOrder = undefined;
    this.view.set('QUANTITY');
    void (otherOrder ? this.getTickets(otherOrder.hasNewPrice) : this.readAgain());
  }

  /** Whether the choice can still be had; the user is told what is wrong with it. */
  private async readAgain(): Promise<boolean> {
    // The user may have bought the last tickets with a payment whose answer got lost.
    if ((await this.order.hearOfPayment()) || this.destroyRef.destroyed) return false;
    const { shown, variations, selectedOccurence } = this.selection;
    const answer = await this.tickets.checkTicketAvailability(shown()!, variations(), selectedOccurence());
    // What is being paid has been read since.
    if (!answer || this.view() !== 'QUANTITY') return false;
    await this.takeIn(answer.fresh);
    return answer.isAvailable;
  }

  /** Shows the event as it is now, which nothing else does, and tells the buyer what is different for them. */
  private async takeIn(fresh: LoadedEvent): Promise<void> {
    const seen = this.purchase();
    this.selection.show(fresh);
    // A payment names its new price itself.
    const isPaidNext = !this.isFree() && (this.isChecking() || this.view() === 'PAYMENT');
    const message = changesText(changesSince(seen, this.purchase()), !isPaidNext);
    if (!message || this.destroyRef.destroyed) return;
    await this.feedback.showAlert(translate('TICKETS.CHANGES.title'), message);
  }

  /** Options may be withdrawn after they were chosen. */
  private isComplete(): boolean {
    if (!this.selection.chosen().some(lacksOptions)) return true;
    const header = this.isFree() ? translate('TICKETS.missingOptionsTitle') : `${translate('COMMON.oooops')} 🥺`;
    void this.feedback.showToast(translate('TICKETS.missingOptions'), { duration: 5000, header, position: 'top' });
    return false;
  }

  /** The phone's way back leads from the payment to the choice, unless the card is being charged. */
  private readonly backFromPayment = async (_data: unknown, role?: string): Promise<boolean> => {
    if (this.isPaying()) return false;
    if (role !== 'backdrop') return true;
    this.goBack();
    return false;
  };
}
