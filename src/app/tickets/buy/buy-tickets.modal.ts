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
import { NavController } from '@ionic/angular/nav-controller';
import { isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ShareService } from 'app/core/utils/share.service';
import { EventService } from 'app/events/event.service';
import type { LoadedEvent } from 'app/events/loaded-event';
import { sharedEvent } from 'app/events/shared-event';
import type { RecordedDate } from 'app/shared/event-dates/when-is';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { AmountPipe } from 'app/shared/pipes/amount.pipe';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { calculateTicketCost } from '../order-total';
import { PaymentStep } from '../payment/payment-step.component';
import { TicketService } from '../ticket.service';
import { lacksOptions } from './change-choice';
import { injectCoupon } from './coupon';
import { CouponRow } from './coupon-row.component';
import { DateRow } from './date-row.component';
import { EventBanner } from './event-banner.component';
import { injectOrder } from './order';
import { PurchaseOutcome } from './purchase-outcome.component';
import { injectSeen } from './seen';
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
  private readonly navigation = inject(NavController);
  private readonly sending = injectSending();
  private readonly sharing = inject(ShareService);
  private readonly store = inject(StoreService);
  private readonly tickets = inject(TicketService);

  readonly event = input.required<AnyEvent>();

  /** The tickets are there: for the chosen date, or just true. */
  readonly ticketsSuccessful = output<Occurence | true>();

  private readonly content = viewChild(IonContent);

  protected readonly selection = injectSelection(this.event);
  protected readonly order = injectOrder(this.event, this.selection, this.ticketsSuccessful);
  protected readonly view = this.order.view;
  protected readonly currency = this.selection.currency;

  /** The calendar is open: what stands below belongs to the date before. */
  protected readonly showDatePicker = linkedSignal(this.selection.needsOtherDate);

  protected readonly coupon = injectCoupon(() => {
    const { publisherId, publisher } = this.selection.shown()!;
    return publisherId ?? publisher?.id;
  });

  private readonly seen = injectSeen(this.selection, this.coupon.applied);

  protected readonly cost = computed(() => calculateTicketCost(this.selection.chosen(), this.coupon.applied()));
  protected readonly isFree = computed(() => !this.cost().amountTotalPreFees);

  protected readonly isChecking = this.sending.isSending;
  /** The check takes its time. */
  protected readonly isSlow = signal(false);
  /** A payment is under way: nobody may leave. */
  protected readonly isPaying = signal(false);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => {
      const canDismiss = this.view() === 'PAYMENT' ? this.backFromPayment : true;
      const modal = host.closest('ion-modal');
      if (modal && !this.isChecking()) modal.canDismiss = canDismiss;
    });
    effect(() => {
      this.view();
      void this.content()?.scrollToTop();
    });
  }

  async ngOnInit(): Promise<void> {
    const { id, type } = this.event();
    if (this.store.isGuest()) {
      await this.sending.close();
    } else if (this.selection.shown()) {
      this.seen.note();
      const isAvailable = await this.isAvailable();
      // Whoever chooses from now on sees the fresh prices.
      if (isAvailable && !this.selection.chosen().length && !this.seen.changes().move) this.seen.note();
    } else {
      this.store.setObject('currentEvent', null);
      // Whoever closes the modal before the event has loaded isn't told if that fails.
      this.destroyRef.onDestroy(() => {
        if (!this.selection.shown()) this.events.resetCurrentEvent$(id);
      });
      const event = await this.events.getEventWithContent(id!, type);
      if (event && !isFailure(event)) {
        // The card that led here shows when and where the event is, but not what its tickets cost.
        const { config, variations, occurences } = event;
        this.seen.note({ ...event, ...this.event(), config, variations, occurences });
        await this.order.hearOfPayment();
        return;
      }
      if (event && !this.destroyRef.destroyed) this.feedback.tellNotLoaded();
      await this.sending.close();
    }
  }

  protected chooseDate(date: RecordedDate): void {
    this.selection.selectOccurence(date);
    this.seen.noteDates();
  }

  /** Only the fresh prices tell whether the tickets are free or have to be paid. */
  protected async getTickets(isOtherPrice = false): Promise<void> {
    if (!(await this.canGoOn())) return;
    const { hasNewPrice } = this.seen.changes();
    this.seen.note();
    if (this.isFree()) await this.order.createFreeTickets(this.coupon.applied());
    else await this.order.startPayment(this.cost(), isOtherPrice || hasNewPrice);
  }

  /** The backend asks for another price than the one on view. */
  protected readPriceAgain(): void {
    this.view.set('QUANTITY');
    void this.getTickets(true);
  }

  protected backToDetails(): void {
    if (this.isPaying()) return;
    this.view.set('QUANTITY');
    void this.isAvailable();
  }

  /** The order can't be paid: the buyer sees what has become of their choice, and what it costs now. */
  protected refuseOrder(): void {
    this.view.set('QUANTITY');
    // Another price takes only another payment.
    const isStillPaid = this.seen.changes().hasNewPrice && !this.isFree();
    void (isStillPaid ? this.getTickets() : this.canGoOn());
  }

  /** Whether the order can still be had as it was when its payment was prepared; null when nobody knows. */
  protected readonly checkOrder = async (): Promise<boolean | null> => {
    const { variations, selectedOccurence } = this.order.ticketData()!;
    const event = this.selection.shown()!;
    const isAvailable = await this.tickets.checkTicketAvailability(event, variations, selectedOccurence);
    const { move, hasNewPrice } = this.seen.changes();
    return isAvailable && !move && !hasNewPrice && !this.selection.chosen().some(lacksOptions);
  };

  protected async goToTickets(): Promise<void> {
    await this.navigation.navigateRoot('/tabs/tabs/account');
    await this.navigation.navigateForward('/my-event/tickets');
    await this.sending.close();
  }

  protected share(event: LoadedEvent): void {
    void this.sharing.shareItem('event', sharedEvent(event), 'event');
  }

  /** Fresh numbers arrive by `currentEvent`; the user is told when they spoil the choice. */
  private async isAvailable(): Promise<boolean> {
    // The user may have bought the last tickets with a payment whose answer got lost.
    if ((await this.order.hearOfPayment()) || this.destroyRef.destroyed) return false;
    const { shown, variations, selectedOccurence } = this.selection;
    return !!(await this.tickets.checkTicketAvailability(shown()!, variations(), selectedOccurence()));
  }

  /** Whoever knows already that their code doesn't count may go on without it. */
  private async isUpToDate(): Promise<boolean> {
    const isRefused = this.coupon.isRefused();
    return (await this.isAvailable()) && (isRefused || this.coupon.check(this.isFree()));
  }

  /** Whether the choice is complete and can still be had; the user is told what is wrong with it. */
  private async canGoOn(): Promise<boolean> {
    if (this.isChecking() || this.coupon.isSubmitting() || !this.isComplete()) return false;
    this.seen.noteCoupon();
    const isFine = this.sending.send(async () => {
      const slow = setTimeout(() => this.isSlow.set(true), patienceMs);
      const isUpToDate = await this.isUpToDate();
      clearTimeout(slow);
      this.isSlow.set(false);
      return isUpToDate && this.view() === 'QUANTITY' && this.isComplete() && !(await this.seen.hasMoved());
    });
    return (await isFine) ?? false;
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
    this.backToDetails();
    return false;
  };
}
