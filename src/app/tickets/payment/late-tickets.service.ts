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
import { type AwaitedClaim, TicketClaimsService } from '../ticket-claims.service';
import { type Step, nextStep } from './next-step';
import type { TriedPayment } from './tried-payment';
import { TriedPaymentsService } from './tried-payments.service';

/** The timeout of a search. It is short, because a buyer who wants to pay has to wait for it. */
const patienceMs = 10_000;
/** How long the app looks for new tickets automatically. Later, it looks only when the user returns to the app. */
const newMs = 60 * 60_000;

/** A payment, or a claim of free tickets. */
type Order = TriedPayment | AwaitedClaim;

/** The tickets that were found for a payment or a claim. */
export interface NewTickets {
  id: string;
  eventId: string;
  /** The date of a repeating event. */
  date: Occurence | null;
  /** The last thing that the buyer has been told about the order. */
  buyerKnows?: TriedPayment['buyerKnows'];
}

/** Looks for the tickets of payments and claims, and tells the buyer when they are there. */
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

  /** The open order forms. Each is a function that returns the form's event if the form shows the tickets itself. */
  readonly forms = new Set<(tickets: NewTickets) => AnyEvent | undefined>();

  /** Looks for all missing tickets, or for those for one event. Repeats that while an order is under an hour old. */
  async goOn(eventId?: string): Promise<void> {
    // The user would miss a toast now. The search continues when they return to the app.
    if (document.hidden || !(await signedInUser(this.store))) return;
    const orders = (await this.awaited()).filter((order) => !eventId || order.eventId === eventId);
    await Promise.all(orders.map((order) => this.findTickets(order)));
    // Opening several events in a row must not postpone the next search.
    if (!eventId && (await this.awaited()).some(({ keptAt }) => Date.now() - keptAt < newMs)) this.searchLater();
  }

  /** Looks for the tickets of one payment or claim, announces them, and returns what remains to be done. */
  async findTickets(order: Order): Promise<Step> {
    if ('createdAt' in order) {
      this.takeIn(order, await this.claims.findTickets(order));
      return 'end';
    }
    const hasWorked = await this.payments.hasWorked(order);
    const tickets = hasWorked === false ? null : await this.findPaid(order);
    this.takeIn(order, tickets);
    return nextStep(order, hasWorked, tickets && tickets.length > 0);
  }

  /**
   * Tells the buyer about new tickets, once, and while the app is visible: nothing else announces them. With
   * `areOthers`, they may differ from the tickets that the buyer was about to order.
   */
  async announce(order: Order, [ticket]: Ticket[], areOthers = false): Promise<void> {
    const { id, eventId } = order;
    const source = 'createdAt' in order ? this.claims : this.payments;
    // If the app is visible, don't wait: callers continue with what the form shows right after this call.
    if (document.hidden) await appOnView();
    const known = source.find(id);
    // Another search has just announced the tickets, and is adding the event.
    if (!known || (known.buyerKnows === 'tickets' && order.buyerKnows !== 'tickets')) return;
    const { buyerKnows } = known;
    const date = order.date ?? dateOf(ticket);
    let event: AnyEvent | null | undefined;
    if (buyerKnows !== 'tickets') {
      event = areOthers ? undefined : this.show({ id, eventId, date, buyerKnows });
      void source.note(id, 'tickets');
      // Delete the saved choice of these tickets. A buyer who knew of the payment has saved a choice of others since.
      if (!buyerKnows && !areOthers) forgetChoice(this.store.getObject('currentUser')!.id!, eventId);
      if (!event) this.notify(id, ticket, areOthers);
      this.count(ticket, 'amount' in order ? order.amount : 0);
    }
    event ??= await this.readEvent(ticket, eventId);
    if (event === undefined || (event && !(await this.attend(event, date)))) this.searchLater();
    else source.forget(id);
  }

  private takeIn(order: Order, tickets: Ticket[] | null): void {
    if (!tickets?.length) return;
    if (order.buyerKnows !== 'tickets') void this.users.addUserTickets(tickets);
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

  /** Lets an open form show the tickets, and returns its event; undefined if no form does. */
  private show(tickets: NewTickets): AnyEvent | undefined {
    for (const show of this.forms) {
      const event = show(tickets);
      if (event) return event;
    }
    return undefined;
  }

  private notify(id: string, ticket: Ticket, areOthers: boolean): void {
    const options = { route: ['/my-event/tickets'], about: `tickets of ${id}` };
    if (areOthers) {
      void this.feedback.showToast(translate('TICKETS.earlierAreYours'), { ...options, duration: 10_000 });
      return;
    }
    // At the bottom, the toast would cover the buttons of the question about the calendar, which opens next.
    const header = eventOf(ticket)?.title ?? undefined;
    void this.feedback.showToast(translate('TICKETS.ready'), { ...options, header, duration: 6000, position: 'top' });
  }

  private count({ price }: Ticket, amount: number): void {
    const purchase = { currency: price?.currency?.code, value: amount / 100 };
    this.analytics.trackEvent('Purchase', purchase);
    this.analytics.trackFbEvent('Purchase', purchase);
  }

  /** Reads the event. Null if it has been deleted, undefined if the request fails. */
  private async readEvent({ eventType }: Ticket, id: string): Promise<AnyEvent | null | undefined> {
    const userId = this.store.getObject('currentUser')?.id;
    const document = eventType === EventType.REPEAT ? repeatEventPageQuery : eventPageQuery;
    const event = await this.ask<AnyEvent | null>(document, { id }, 'guest');
    return isFailure(event) || this.store.getObject('currentUser')?.id !== userId ? undefined : event;
  }

  /** Adds the buyer to the event's attendees. */
  private attend(event: AnyEvent, date: Occurence | null): Promise<boolean> {
    const going = { silent: true, chosen: date ? { occurenceId: date.id, start: date.startDate } : undefined };
    // Another payment for the same event may be adding the buyer right now.
    return tryThreeTimes(() => this.attendance.addUserToEvent(event, going), Boolean);
  }
}

/** The date of the event that the ticket is for. A saved claim doesn't contain it. */
const dateOf = ({ eventStartTimestamp: start }: Ticket): Occurence | null =>
  start ? { startDate: new Date(start).toISOString() } : null;
