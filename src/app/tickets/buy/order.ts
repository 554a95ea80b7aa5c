import { DestroyRef, ElementRef, type OutputEmitterRef, type Signal, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Coupon } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { appOnView } from 'app/core/device/app-on-view';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { fromEvent } from 'rxjs';
import type { calculateTicketCost } from '../order-total';
import type { Earlier } from '../payment/earlier-orders';
import { LateTicketsService, type Order } from '../payment/late-tickets.service';
import type { Step } from '../payment/next-step';
import type { TicketData } from '../payment/ticket-data';
import { TriedPaymentsService } from '../payment/tried-payments.service';
import { TicketClaimsService } from '../ticket-claims.service';
import { TicketService } from '../ticket.service';
import type { injectSelection } from './selection';

/** How long the buyer waits for the outcome of earlier payments. */
const patienceMs = 12_000;

type Selection = ReturnType<typeof injectSelection>;

/**
 * Tracks an order until its tickets have been created. If the buyer closes the form before that, a toast announces the
 * tickets.
 */
export function injectOrder(
  event: Signal<AnyEvent>,
  selection: Selection,
  ticketsSuccessful: OutputEmitterRef<Occurence | true>,
) {
  const claims = inject(TicketClaimsService);
  const destroyRef = inject(DestroyRef);
  const feedback = inject(FeedbackService);
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const late = inject(LateTicketsService);
  const payments = inject(TriedPaymentsService);
  const tickets = inject(TicketService);

  const view = signal<'QUANTITY' | 'PAYMENT' | 'CREATING' | 'SUCCESS' | 'FAILED'>('QUANTITY');
  const ticketData = signal<TicketData | null>(null);
  const paymentIntentId = signal<string | null>(null);
  const boughtDate = signal<Occurence | null>(null);
  /** Whether the form shows the outcome of an earlier order, for which the buyer may have chosen other tickets. */
  const isEarlier = signal(false);
  /** Whether the card is being charged, or is about to be. The buyer can't leave the form then. */
  const isPaying = signal(false);
  /** The id of the last payment that this form has prepared. */
  const ownPaymentId = signal<string | null>(null);

  late.forms.add(confirmTicketModal);
  destroyRef.onDestroy(() => late.forms.delete(confirmTicketModal));

  /** Whether the animation that closes the form has begun. */
  let isClosing = false;
  fromEvent(document, 'ionModalWillDismiss')
    .pipe(takeUntilDestroyed())
    .subscribe(({ target }) => (isClosing ||= (target as Element).contains(host)));
  const isOpen = () => !isClosing && !destroyRef.destroyed;
  const isOnView = () => isOpen() && !document.hidden;

  /**
   * Shows new tickets in this form, and returns the form's event. Returns undefined if the form doesn't show them: a
   * toast then tells the buyer about the tickets.
   */
  function confirmTicketModal({ id, eventId, date = null, keptAt, buyerKnows }: Order): AnyEvent | undefined {
    const isFormer = selection.hasChangedSince(keptAt);
    const isAwaited =
      ['CREATING', 'FAILED'].includes(view()) && (paymentIntentId() ? id === paymentIntentId() : !isFormer);
    // While the buyer is choosing or paying, don't show the tickets of an order that they already know has worked: they
    // have opened this form to get more tickets.
    const isNews = ['QUANTITY', 'PAYMENT'].includes(view()) && !buyerKnows;
    if (eventId !== event().id || !isOnView() || !(isAwaited || isNews)) return undefined;
    isEarlier.set(isFormer);
    feedback.clearToast('payment');
    isPaying.set(false);
    boughtDate.set(date);
    view.set('SUCCESS');
    ticketsSuccessful.emit(date ?? true);
    // Prefer the loaded event: the event that the modal was opened with may lack its occurrences.
    return selection.shown() ?? event();
  }

  /**
   * Saves that the buyer has read the form's message about a payment. Waits until the app is visible, and saves nothing
   * if the form shows something else by then.
   */
  async function note(id: string, buyerKnows: 'paid' | 'delayed'): Promise<void> {
    const shown = view();
    await appOnView();
    if (isOnView() && view() === shown) void payments.note(id, buyerKnows);
  }

  /** Claims free tickets. Returns whether that has worked; if not, the buyer has seen a toast. */
  async function createFreeTickets(applyCoupon: Coupon | null): Promise<boolean> {
    view.set('CREATING');
    const order = { variations: selection.chosen(), currency: selection.currency(), applyCoupon };
    const date = selection.selectedOccurence();
    selection.forget();
    const ticket = await tickets.createFreeTickets(order, selection.shown()!, date);
    if (!ticket && view() === 'CREATING') {
      selection.restore();
      view.set('QUANTITY');
      void late.goOn();
    }
    return !!ticket;
  }

  /** Waits for the tickets that the buyer has paid for, and shows the outcome in the form. */
  async function checkTicketsCompleted(id: string | null): Promise<void> {
    // The form already shows the outcome of another order. Let `LateTicketsService` look for the tickets of this
    // payment.
    if (!['QUANTITY', 'PAYMENT'].includes(view())) return late.goOn();
    selection.forget();
    isEarlier.set(!!id && selection.hasChangedSince(payments.find(id)?.keptAt ?? Infinity));
    isPaying.set(false);
    paymentIntentId.set(id);
    view.set('CREATING');
    if (id) void note(id, 'paid');
    const found = id && (await tickets.checkNewTicketsAdded(id));
    const payment = id && payments.find(id);
    if (found && payment) void late.announce(payment, found.items);
    if (found || view() !== 'CREATING') return;
    view.set('FAILED');
    if (payment) void (destroyRef.destroyed ? showDelayed(id) : note(id, 'delayed'));
    void late.goOn();
  }

  async function showDelayed(id: string): Promise<void> {
    await appOnView();
    if (payments.find(id)?.buyerKnows !== 'paid') return;
    const header = translate('TICKETS.processing');
    void feedback.showToast(`${translate('TICKETS.reference')} ${id}`, { header, about: `tickets of ${id}` });
    void payments.note(id, 'delayed');
  }

  /**
   * Checks earlier orders for the same event. If the tickets of one of them have been created, the form shows them. If a
   * payment has worked, the form waits for its tickets. Returns the orders whose outcome is still unknown.
   */
  async function checkEarlierOrders(): Promise<Earlier[]> {
    const shown = view();
    const id = event().id!;
    const last = [...(await payments.lastFor(id, selection.selectedOccurence()?.id)), ...(await claims.lastFor(id))];
    const found = await Promise.all(
      last.map(async (order) => ({
        order,
        step: await withTimeout(() => late.checkOrder(order), patienceMs).catch((): Step => 'unknown'),
      })),
    );
    const worked = found.find(({ step }) => step === 'paid');
    if (worked && view() === shown && isOpen()) void checkTicketsCompleted(worked.order.id);
    return found.filter(({ step }) => step === 'ask' || step === 'unknown');
  }

  return {
    view,
    /** Whether the form is open and still at this step. Check this after each `await`. */
    isAt: (step: 'QUANTITY' | 'PAYMENT') => view() === step && isOpen(),
    isPaying,
    ownPaymentId,
    /** The order as it was when the payment step opened. It stays the same when the event is reloaded. */
    ticketData: ticketData.asReadonly(),
    paymentIntentId: paymentIntentId.asReadonly(),
    /** The occurrence of a repeating event that the new tickets are for. */
    boughtDate: boughtDate.asReadonly(),
    isEarlier: isEarlier.asReadonly(),

    startPayment(cost: ReturnType<typeof calculateTicketCost>, hasNewPrice: boolean): void {
      const [variations, selectedOccurence] = [selection.variations(), selection.selectedOccurence()];
      ticketData.set({ variations, selectedOccurence, ...cost, hasNewPrice });
      view.set('PAYMENT');
    },
    createFreeTickets,
    checkTicketsCompleted,
    checkEarlierOrders,
  };
}
