import { DestroyRef, type OutputEmitterRef, type Signal, inject, signal } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { injectSending } from 'app/shared/sending';
import type { calculateTicketCost } from '../order-total';
import { injectEarlierPayments } from '../payment/earlier-payments';
import { type LateTickets, LateTicketsService } from '../payment/late-tickets.service';
import { StripeService } from '../payment/stripe.service';
import type { TicketData } from '../payment/ticket-data';
import { TriedPaymentsService } from '../payment/tried-payments.service';
import { TicketService } from '../ticket.service';
import type { injectSelection } from './selection';

type Selection = ReturnType<typeof injectSelection>;

/** Follows an order to its tickets, also for who closes the modal meanwhile: they hear of it by a toast. */
export function injectOrder(
  event: Signal<AnyEvent>,
  selection: Selection,
  sending: ReturnType<typeof injectSending>,
  ticketsSuccessful: OutputEmitterRef<Occurence | true>,
) {
  const analytics = inject(AnalyticsService);
  const destroyRef = inject(DestroyRef);
  const earlier = injectEarlierPayments(sending, selection.forget);
  const feedback = inject(FeedbackService);
  const late = inject(LateTicketsService);
  const stripe = inject(StripeService);
  const tickets = inject(TicketService);
  const tried = inject(TriedPaymentsService);

  const view = signal<'QUANTITY' | 'PAYMENT' | 'CREATING' | 'SUCCESS' | 'FAILED'>('QUANTITY');
  const ticketData = signal<TicketData | null>(null);
  const paymentIntentId = signal<string | null>(null);
  const boughtDate = signal<Occurence | null>(null);

  /** The card is being asked, or may be in a moment: nobody may leave. */
  const isPaying = signal(false);
  const formerPayment = stripe.paymentIntent();

  late.forms.add(showLateTickets);
  destroyRef.onDestroy(() => late.forms.delete(showLateTickets));

  /** Whether there are tickets now; else the buyer has been told why not. */
  async function createFreeTickets(applyCoupon: Coupon | null): Promise<boolean> {
    view.set('CREATING');
    const order = { variations: selection.chosen(), currency: selection.currency(), applyCoupon };
    const date = selection.selectedOccurence();
    selection.forget();
    const ticket = await tickets.createFreeTickets(order, selection.shown()!, date);
    if (ticket) {
      confirmTicketModal(date, 0);
    } else {
      selection.keep();
      view.set('QUANTITY');
      void late.goOn();
    }
    return !!ticket;
  }

  /** Waits for the tickets that have been paid. */
  async function checkTicketsCompleted(id: string | null): Promise<void> {
    selection.forget();
    const isEarlier = view() === 'QUANTITY' || id !== stripe.paymentIntent()?.id;
    if (id && isEarlier) {
      void feedback.showToast(translate('TICKETS.earlierPaymentWorked'), { duration: 6000 });
    }
    view.set('CREATING');
    paymentIntentId.set(id);
    if (id) {
      const letPaymentGo = late.hold(id);
      const { date = null, amount = 0 } = tried.hear(id) ?? {};
      boughtDate.set(date);
      const areThere = !!(await tickets.checkNewTicketsAdded(id));
      if (areThere) confirmTicketModal(date, amount / 100, id);
      letPaymentGo();
      if (areThere) return;
    }
    view.set('FAILED');
    if (!destroyRef.destroyed) return;
    const message = `${translate('TICKETS.reference')} ${id}`;
    void feedback.showToast(message, { header: translate('TICKETS.processing'), about: `tickets of ${id}` });
  }

  /** Those that the form would offer to pay or to claim once more, or says to be on their way. */
  function showLateTickets({ eventId, paymentId, paysAgain, date = null }: LateTickets): boolean {
    const last = stripe.paymentIntent();
    const isSame = paysAgain || (last !== formerPayment && paymentId === last?.id);
    const isOwn = {
      QUANTITY: isSame || !paymentId,
      PAYMENT: isSame && !isPaying(),
      CREATING: false,
      SUCCESS: false,
      FAILED: paymentId === paymentIntentId(),
    }[view()];
    if (eventId !== event().id || !isOwn) return false;
    feedback.clearToast('payment');
    boughtDate.set(date);
    view.set('SUCCESS');
    return true;
  }

  /** An earlier payment may have worked though its answer got lost. */
  async function hearOfPayment(): Promise<boolean> {
    const payment = await earlier.findPaid(event(), selection.selectedOccurence());
    if (!payment || view() !== 'QUANTITY' || destroyRef.destroyed) return false;
    void checkTicketsCompleted(payment.id);
    return true;
  }

  /** The tickets are there. `value` is in the currency's major unit. */
  function confirmTicketModal(date: Occurence | null, value: number, paymentId?: string): void {
    const purchase = { currency: selection.currency()?.code, value };
    analytics.trackEvent('Purchase', purchase);
    analytics.trackFbEvent('Purchase', purchase);
    // Who has closed the form hears of them wherever they are.
    if (destroyRef.destroyed) return void late.goOn();
    if (paymentId) tried.markSeen(paymentId);
    boughtDate.set(date);
    view.set('SUCCESS');
    ticketsSuccessful.emit(date ?? true);
    // The event that the modal was opened with may lack its dates.
    void late.attend(selection.shown() ?? event(), date, paymentId);
  }

  return {
    view,
    isPaying,
    /** What is being paid: fresh numbers don't change it any more. */
    ticketData: ticketData.asReadonly(),
    paymentIntentId: paymentIntentId.asReadonly(),
    /** The date of a repeating event that the new tickets are for. */
    boughtDate: boughtDate.asReadonly(),

    /** Whoever may be paying a second time is asked first, and may leave the form. */
    async startPayment(cost: ReturnType<typeof calculateTicketCost>, hasNewPrice: boolean): Promise<void> {
      const [variations, selectedOccurence] = [selection.variations(), selection.selectedOccurence()];
      if (!(await earlier.mayPay(event(), selectedOccurence, selection.currency()))) return;
      ticketData.set({ variations, selectedOccurence, ...cost, hasNewPrice });
      view.set('PAYMENT');
    },
    createFreeTickets,
    checkTicketsCompleted,
    hearOfPayment,
  };
}
