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
import { type Earlier, injectEarlierOrders } from '../payment/earlier-orders';
import { isClaim } from '../payment/late-tickets.service';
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

/** If checking the order takes longer than this, the form shows a spinner. */
const patienceMs = 300;
/** The timeout for checking the order after a tap on "Get tickets". */
const longestCheckMs = 15_000;
/**
 * The timeout for checking the order after a tap on "Pay". It is shorter, because charging the card follows: together,
 * they must take less than a minute.
 */
const checkBeforePayingMs = 12_000;

/**
 * The form in which the user claims or buys tickets for an event. The form also adds the event to the user's events, so
 * the caller needs no result from the modal.
 */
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
  /**
   * The start of the occurrence that a friend's link leads to, in milliseconds since 1970. The form selects this
   * occurrence first. Undefined if no such link has opened the form.
   */
  readonly start = input<number>();

  /**
   * Emits when the tickets have been created. The value is the chosen occurrence of a repeating event, and true for
   * other events.
   */
  readonly ticketsSuccessful = output<Occurence | true>();

  private readonly content = viewChild(IonContent);

  protected readonly selection = injectSelection(this.event, this.start);
  protected readonly order = injectOrder(this.event, this.selection, this.ticketsSuccessful);
  protected readonly view = this.order.view;
  protected readonly isPaying = this.order.isPaying;
  protected readonly currency = this.selection.currency;
  private readonly mayOrder = injectEarlierOrders(
    () => this.order.isAt('QUANTITY'),
    () => {
      // The buyer prefers to wait for the tickets of an earlier payment. Delete the saved choice, so that a reopened
      // form doesn't offer the same tickets again.
      this.selection.forget();
      void this.sending.close();
    },
  );

  /**
   * Whether the calendar is open. The form then hides the ticket types, which still belong to the previous occurrence.
   */
  protected readonly showDatePicker = linkedSignal(this.selection.needsOtherDate);

  protected readonly coupon = injectCoupon(this.selection, () => {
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
  /** Whether checking the order takes so long that the form shows a spinner. */
  protected readonly isSlow = signal(false);
  /**
   * Set if the check after a tap on "Pay" finds that the payment has to be prepared again, for example because the
   * price has changed. The form then continues as if the buyer had tapped "Get tickets" again.
   */
  private otherOrder?: { hasNewPrice: boolean };

  constructor() {
    // Move the focus only to the steps in which the buyer chooses and pays. The outcome of an order is an alert: screen
    // readers read it out without the focus.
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
      // Ignore the response if the modal is closed before the event has loaded. Otherwise, a toast about a failure
      // would appear on the next page.
      this.destroyRef.onDestroy(() => {
        if (!this.selection.shown()) this.events.resetCurrentEvent$(id);
      });
      const event = await this.events.getEventWithContent(id!, type);
      if (event && !isFailure(event)) {
        await this.takeIn(event);
        await this.order.checkEarlierOrders();
        return;
      }
      if (event && !this.destroyRef.destroyed) this.feedback.showNotLoaded();
      await this.sending.close();
    }
  }

  /**
   * Handles a tap on "Get tickets" or "Claim tickets". Reloads the event first, because the current prices decide
   * whether the buyer has to pay.
   */
  protected async getTickets(hasNewPrice = false): Promise<void> {
    if (this.isChecking() || this.coupon.isSubmitting() || !this.isComplete()) return;
    const seen = this.purchase();
    const end = Date.now() + longestCheckMs;
    const earlier = await this.sending.send(async () => {
      const found = await this.readAgain(end);
      const isFine = found && (await this.coupon.check(this.isFree(), end - Date.now())) && this.isComplete();
      return isFine ? found : null;
    });
    if (!earlier || !this.order.isAt('QUANTITY')) return;
    const changes = changesSince(seen, this.purchase());
    // If the event's time or place has changed, stop: the buyer has to tap again. For free tickets, also stop if a
    // ticket's name or options have changed, because no payment step follows in which the buyer could cancel.
    if (changes.moves.length || (changes.names.length && this.isFree())) return;
    if (!(await this.mayOrder(earlier, this.isFree(), this.currency()))) return;
    if (this.isFree()) await this.claim();
    else this.order.startPayment(this.cost(), hasNewPrice || changes.hasNewPrice);
  }

  private async claim(): Promise<void> {
    if (await this.order.createFreeTickets(this.coupon.applied())) return;
    const fresh = await this.tickets.getEventTicketInfo(this.selection.shown()!);
    if (fresh) await this.takeIn(fresh);
  }

  /**
   * Checks the order again after a tap on "Pay". Returns whether the card may be charged; null if the check has failed.
   */
  protected readonly checkOrder = async (): Promise<boolean | null> => {
    const seen = this.purchase();
    const end = Date.now() + checkBeforePayingMs;
    // Don't let the buyer pay twice: an earlier payment for the same tickets may have worked after all, or the buyer
    // may have tried to pay in another window.
    const earlier = await this.order.checkEarlierOrders();
    if (!this.order.isAt('PAYMENT')) return false;
    if (earlier.some(({ order }) => !isClaim(order) && order.id !== this.order.ownPaymentId())) {
      this.otherOrder = { hasNewPrice: false };
      return false;
    }
    const answer = await this.checkChoice(end, true);
    if (!this.order.isAt('PAYMENT')) return false;
    if (!answer) return null;
    await this.takeIn(answer.fresh);
    const { moves, names, hasNewPrice } = changesSince(seen, this.purchase());
    if (!answer.isAvailable || moves.length) return false;
    if (!names.length && !hasNewPrice && !this.selection.chosen().some(lacksOptions)) return true;
    if (!this.isFree()) this.otherOrder = { hasNewPrice };
    return false;
  };

  /**
   * Returns from the payment to the choice of tickets, and reloads the event. If `otherOrder` is set, then continues as
   * if the buyer had tapped "Get tickets" again.
   */
  protected goBack(otherOrder = this.otherOrder): void {
    if (this.isPaying() || this.view() !== 'PAYMENT') return;
    this.otherOrder = undefined;
    this.view.set('QUANTITY');
    void (otherOrder ? this.getTickets(otherOrder.hasNewPrice) : this.readAgain());
  }

  /**
   * Reloads the event. Returns null if the chosen tickets can't be ordered now. Otherwise, returns the buyer's earlier
   * orders for the same event whose outcome is unknown.
   */
  private async readAgain(end = Date.now() + longestCheckMs): Promise<Earlier[] | null> {
    // Check earlier orders first. If the response to one of them was lost, the buyer may already own the last
    // tickets, and should see these instead of "sold out".
    const earlier = await this.order.checkEarlierOrders();
    if (!this.order.isAt('QUANTITY')) return null;
    const answer = await this.checkChoice(end);
    // If the payment step has opened meanwhile, it uses newer data of the event: ignore this response.
    if (!answer || !this.order.isAt('QUANTITY')) return null;
    await this.takeIn(answer.fresh);
    return answer.isAvailable ? earlier : null;
  }

  private checkChoice(end: number, isPaying = false) {
    const { shown, variations, selectedOccurence } = this.selection;
    const rest = end - Date.now();
    return this.tickets.checkTicketAvailability(shown()!, variations(), selectedOccurence(), isPaying, rest);
  }

  /**
   * Updates the form with a reloaded event, and shows the buyer an alert about the changes that concern their order.
   * The form takes new data only from here, so that no change goes unnoticed.
   */
  private async takeIn(fresh: LoadedEvent): Promise<void> {
    const seen = this.purchase();
    this.selection.show(fresh);
    // If the payment step follows, it shows the new price, so the alert needn't mention it.
    const isPaidNext = !this.isFree() && (this.isChecking() || this.view() === 'PAYMENT');
    const message = changesText(changesSince(seen, this.purchase()), !isPaidNext);
    if (!message || this.destroyRef.destroyed) return;
    await this.feedback.showAlert(translate('TICKETS.CHANGES.title'), message);
  }

  /**
   * Whether the options are chosen for all attendees; if not, shows a toast. Checked again after reloading the event,
   * because the organiser may have withdrawn a chosen option.
   */
  private isComplete(): boolean {
    if (!this.selection.chosen().some(lacksOptions)) return true;
    const header = this.isFree() ? translate('TICKETS.missingOptionsTitle') : `${translate('COMMON.oooops')} 🥺`;
    void this.feedback.showToast(translate('TICKETS.missingOptions'), { duration: 5000, header, position: 'top' });
    return false;
  }

  /**
   * The phone's back button leads from the payment back to the choice of tickets. It does nothing while the card is
   * being charged.
   */
  private readonly backFromPayment = async (_data: unknown, role?: string): Promise<boolean> => {
    if (this.isPaying()) return false;
    if (role !== 'backdrop') return true;
    this.goBack();
    return false;
  };
}
