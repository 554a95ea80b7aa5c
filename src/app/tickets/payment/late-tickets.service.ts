import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventPageQuery, repeatEventPageQuery } from 'app/api/documents/events';
import { listTicketsByPaymentIntentQuery } from 'app/api/documents/tickets';
import { EventType } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { withTimeout } from 'app/api/reach';
import { tryThreeTimes } from 'app/api/retries';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { appOnView } from 'app/core/device/app-on-view';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { forgetChoice } from '../kept-choice';
import { eventOf } from '../my-tickets/ticket-event';
import { type TicketClaim, TicketClaimsService } from '../ticket-claims.service';
import { type Step, nextStep } from './next-step';
import { type TriedPayment, isRecent } from './tried-payment';
import { TriedPaymentsService } from './tried-payments.service';

/** The timeout of a search for tickets. It is short, because a buyer who wants to pay has to wait for the result. */
const patienceMs = 10_000;

/** A payment, or a claim of free tickets. */
export type Order = TriedPayment | TicketClaim;

export const isClaim = (order: Order): order is TicketClaim => 'createdAt' in order;

/** Looks for tickets that the buyer has paid for or claimed, and tells the buyer when they have been created. */
@Injectable({ providedIn: 'root' })
export class LateTicketsService extends ApiService {
  private readonly analytics = inject(AnalyticsService);
  private readonly attendance = inject(AttendanceService);
  private readonly claims = inject(TicketClaimsService);
  private readonly feedback = inject(FeedbackService);
  private readonly payments = inject(TriedPaymentsService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  private readonly searchLater = injectRetry(() => this.goOn(), 10_000, 30_000);

  /**
   * The functions by which open ticket forms receive new tickets. A function returns the form's event if the form shows
   * the tickets, and undefined if a toast has to announce them.
   */
  readonly forms = new Set<(order: Order) => AnyEvent | undefined>();

  /**
   * Looks for the tickets of all unfinished orders, or only of the orders for one event. Without `eventId`, repeats the
   * search as long as an order is less than an hour old. Later, the app searches only when the user returns to it.
   */
  async goOn(eventId?: string): Promise<void> {
    // While the app is in the background, the user would miss the toast. The search continues when the user returns.
    if (document.hidden || !(await signedInUser(this.store))) return;
    const orders = (await this.awaited()).filter((order) => !eventId || order.eventId === eventId);
    await Promise.all(orders.map((order) => this.checkOrder(order)));
    // Schedule the next search only after a search for the tickets of all events. Otherwise, opening several events in
    // a row would postpone the next search each time.
    if (!eventId && (await this.awaited()).some(isRecent)) this.searchLater();
  }

  /**
   * Looks for the tickets of one order, and tells the buyer if they have been created. Returns what the app has to do
   * next about this order.
   */
  async checkOrder(order: Order): Promise<Step> {
    if (isClaim(order)) {
      const tickets = await this.claims.findTickets(order);
      await this.takeIn(order, tickets);
      return tickets ? 'end' : 'unknown';
    }
    const hasWorked = await this.payments.hasWorked(order);
    const tickets = hasWorked === false ? null : await this.findPaid(order);
    await this.takeIn(order, tickets);
    return nextStep(order, hasWorked, tickets && tickets.length > 0);
  }

  /** Tells the buyer about new tickets, in an open ticket form or by a toast, and adds the event to the user's events. */
  async announce(order: Order, [ticket]: Ticket[]): Promise<void> {
    const { id, eventId } = order;
    const source = isClaim(order) ? this.claims : this.payments;
    // If the app is visible, don't `await` here: right after this call, the callers check whether the form shows the
    // tickets.
    if (document.hidden) await appOnView();
    const known = source.find(id);
    // Stop if the order is finished, or if another search has just told the buyer about these tickets and is adding the
    // event to the user's events.
    if (!known || (known.buyerKnows === 'tickets' && order.buyerKnows !== 'tickets')) return;
    const { buyerKnows } = known;
    const date = order.date ?? dateOf(ticket);
    let event: AnyEvent | null | undefined;
    if (buyerKnows !== 'tickets') {
      event = this.show({ ...known, date });
      const isShown = event ? Promise.resolve() : this.notify(id, ticket);
      void source.note(id, 'tickets', isShown);
      void isShown.then(() => this.count(ticket, isClaim(order) ? 0 : order.amount));
      // Delete the saved choice, so that the buyer doesn't order the same tickets again. But keep it if the buyer
      // already knew that the payment had worked: they have then chosen more tickets.
      if (!buyerKnows) forgetChoice(this.store.getObject('currentUser')!.id!, eventId);
    }
    event ??= await this.readEvent(ticket, eventId);
    if (event === undefined || (event && !(await this.attend(event, date)))) this.searchLater();
    else source.forget(id);
  }

  private async takeIn(order: Order, tickets: Ticket[] | null): Promise<void> {
    if (!tickets?.length) return;
    if (order.buyerKnows !== 'tickets') void this.users.addUserTickets(tickets);
    // While the app is hidden, an open form can't show the tickets. It must not go on and order the same ones again.
    await appOnView();
    void this.announce(order, tickets);
  }

  private async awaited(): Promise<Order[]> {
    return [...(await this.payments.awaited()), ...(await this.claims.awaited())];
  }

  private async findPaid({ id: paymentIntentId }: TriedPayment): Promise<Ticket[] | null> {
    const userId = this.store.getObject('currentUser')?.id;
    const asking = () => this.ask(listTicketsByPaymentIntentQuery, { paymentIntentId }, 'user');
    const page = await withTimeout(asking, patienceMs).catch(() => ErrorType.NETWORK);
    return isFailure(page) || this.store.getObject('currentUser')?.id !== userId ? null : page.items;
  }

  /** Lets an open ticket form show the tickets. Returns the form's event, or undefined if no form shows the tickets. */
  private show(order: Order): AnyEvent | undefined {
    for (const show of this.forms) {
      const event = show(order);
      if (event) return event;
    }
    return undefined;
  }

  private notify(id: string, ticket: Ticket): Promise<void> {
    // Show the toast at the top. At the bottom, it would cover the buttons of the modal that may open next, which asks
    // whether the app may add events to the phone's calendar.
    const header = eventOf(ticket)?.title ?? undefined;
    const options = { header, duration: 6000, position: 'top', about: `tickets of ${id}` } as const;
    return this.feedback.showToast(translate('TICKETS.ready'), { ...options, route: ['/my-event/tickets'] });
  }

  private count({ price }: Ticket, amount: number): void {
    const purchase = { currency: price?.currency?.code, value: amount / 100 };
    this.analytics.trackEvent('Purchase', purchase);
    this.analytics.trackFbEvent('Purchase', purchase);
  }

  /** Loads the event. Null if it has been deleted, undefined if the request fails. */
  private async readEvent({ eventType }: Ticket, id: string): Promise<AnyEvent | null | undefined> {
    const userId = this.store.getObject('currentUser')?.id;
    const document = eventType === EventType.REPEAT ? repeatEventPageQuery : eventPageQuery;
    const event = await this.ask<AnyEvent | null>(document, { id }, 'guest');
    return isFailure(event) || this.store.getObject('currentUser')?.id !== userId ? undefined : event;
  }

  /** Adds the buyer to the event's attendees. Resolves to whether that worked. */
  private attend(event: AnyEvent, date: Occurence | null): Promise<boolean> {
    const going = { silent: true, chosen: date ? { occurenceId: date.id, start: date.startDate } : undefined };
    // Retry: this fails while the buyer is being added to the same event for another order.
    return tryThreeTimes(() => this.attendance.addUserToEvent(event, going), Boolean);
  }
}

/**
 * The occurrence that a ticket is for, with only its start. Needed for saved claims, which don't contain the
 * occurrence.
 */
const dateOf = ({ eventStartTimestamp: start }: Ticket): Occurence | null =>
  start ? { startDate: new Date(start).toISOString() } : null;
