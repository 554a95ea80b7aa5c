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

/** Whoever wants to pay waits for a look. */
const patienceMs = 10_000;
/** For so long the app looks again by itself; later only when somebody comes back to it. */
const newMs = 60 * 60_000;

/** Free tickets have a claim in place of a payment. */
type Order = TriedPayment | AwaitedClaim;

/** Tickets that are there, of a payment or a claim. */
export interface NewTickets {
  id: string;
  eventId: string;
  /** The date of a repeating event. */
  date: Occurence | null;
  /** What the buyer has read before. */
  buyerKnows?: TriedPayment['buyerKnows'];
}

/** Looks for the tickets of payments and claims, and tells of them. */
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

  /** Open forms: each answers with its event if it shows the tickets itself. */
  readonly forms = new Set<(tickets: NewTickets) => AnyEvent | undefined>();

  /** Looks for the tickets that are awaited, or for those for one event; and again by itself as long as any are new. */
  async goOn(eventId?: string): Promise<void> {
    // Who looks elsewhere would miss the news. They come when the user comes back.
    if (document.hidden || !(await signedInUser(this.store))) return;
    const orders = (await this.awaited()).filter((order) => !eventId || order.eventId === eventId);
    await Promise.all(orders.map((order) => this.findTickets(order)));
    // Whoever opens one event after the other doesn't put off the next look.
    if (!eventId && (await this.awaited()).some(({ keptAt }) => Date.now() - keptAt < newMs)) this.searchLater();
  }

  /** Looks for the tickets of one payment or claim, tells of them, and answers what is left to do about it. */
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
   * Nothing else tells of new tickets: so the buyer hears of them once, and while they look at the app. They may be
   * others than the buyer was about to take.
   */
  async announce(order: Order, [ticket]: Ticket[], areOthers = false): Promise<void> {
    const { id, eventId } = order;
    const source = 'createdAt' in order ? this.claims : this.payments;
    // On view they are told at once: whoever has looked for them goes on by what the form shows then.
    if (document.hidden) await appOnView();
    const known = source.find(id);
    // Another look has told of them a moment ago, and adds the event.
    if (!known || (known.buyerKnows === 'tickets' && order.buyerKnows !== 'tickets')) return;
    const { buyerKnows } = known;
    const date = order.date ?? dateOf(ticket);
    let event: AnyEvent | null | undefined;
    if (buyerKnows !== 'tickets') {
      event = areOthers ? undefined : this.show({ id, eventId, date, buyerKnows });
      void source.note(id, 'tickets');
      // It may still lie there to be ordered. Whoever knows of the payment chooses other tickets.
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

  /** Has a form show the tickets. */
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
    // At the bottom it would lie over the answers to the calendar's question, which comes now.
    const header = eventOf(ticket)?.title ?? undefined;
    void this.feedback.showToast(translate('TICKETS.ready'), { ...options, header, duration: 6000, position: 'top' });
  }

  private count({ price }: Ticket, amount: number): void {
    const purchase = { currency: price?.currency?.code, value: amount / 100 };
    this.analytics.trackEvent('Purchase', purchase);
    this.analytics.trackFbEvent('Purchase', purchase);
  }

  /** Null when it has been deleted; nothing when it can't be read. */
  private async readEvent({ eventType }: Ticket, id: string): Promise<AnyEvent | null | undefined> {
    const userId = this.store.getObject('currentUser')?.id;
    const document = eventType === EventType.REPEAT ? repeatEventPageQuery : eventPageQuery;
    const event = await this.ask<AnyEvent | null>(document, { id }, 'guest');
    return isFailure(event) || this.store.getObject('currentUser')?.id !== userId ? undefined : event;
  }

  /** Adds the buyer to those who go. */
  private attend(event: AnyEvent, date: Occurence | null): Promise<boolean> {
    const going = { silent: true, chosen: date ? { occurenceId: date.id, start: date.startDate } : undefined };
    // Another payment for the event may be adding it at this moment.
    return tryThreeTimes(() => this.attendance.addUserToEvent(event, going), Boolean);
  }
}

/** Of a claim the ticket alone tells for which date it was. */
const dateOf = ({ eventStartTimestamp: start }: Ticket): Occurence | null =>
  start ? { startDate: new Date(start).toISOString() } : null;
