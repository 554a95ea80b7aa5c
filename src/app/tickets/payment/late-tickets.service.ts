import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventPageQuery, repeatEventPageQuery } from 'app/api/documents/events';
import { EventType } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import { tryThreeTimes } from 'app/api/look-again';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { inTime } from 'app/api/reach';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { forgetChoice } from '../kept-choice';
import { TicketClaimsService } from '../ticket-claims.service';
import { TriedPaymentsService } from './tried-payments.service';

/** Whoever wants to pay waits for a look. */
const patienceMs = 5000;
/** For so long the app looks again by itself; later only when somebody comes back to it. */
const newMs = 60 * 60_000;

/** Tickets that have come late. Those that were free have no payment. */
export interface LateTickets {
  eventId: string;
  paymentId?: string;
  /** The buyer has chosen to pay again. */
  paysAgain?: boolean;
  date?: Occurence | null;
}

/** A payment or a claim that may have brought tickets. */
interface Awaited extends LateTickets {
  id: string;
  keptAt: number;
  /** The user knows of the tickets: only the event isn't among theirs yet. */
  isTold?: boolean;
  /** The form may still hold their choice. */
  isOffered: boolean;
  /** Null when nobody can tell. */
  findTickets(): Promise<Ticket[] | null>;
  /** The tickets are there, and the event is among the user's. */
  forget(): void;
}

/** Tickets that come when no form waits for them any more, perhaps since the app was closed. */
@Injectable({ providedIn: 'root' })
export class LateTicketsService extends ApiService {
  private readonly attendance = inject(AttendanceService);
  private readonly claims = inject(TicketClaimsService);
  private readonly feedback = inject(FeedbackService);
  private readonly payments = inject(TriedPaymentsService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  /** The ids of payments and claims whose tickets are being told of. */
  private readonly atWork = new Set<string>();
  private readonly lookLater = injectRetry(() => this.goOn(), 10_000, 30_000);

  /** Open forms: each answers whether it shows itself that the tickets are there. */
  readonly forms = new Set<(tickets: LateTickets) => boolean>();

  /** Looks for the tickets that are awaited, or for those for one event; and again by itself as long as any are new. */
  async goOn(eventId?: string): Promise<void> {
    // Who looks elsewhere would miss the news. They come when the user comes back.
    if (document.hidden || !(await signedInUser(this.store))) return;
    await Promise.all(await this.payments.inTurn(() => this.look(eventId)));
    // Whoever opens one event after the other doesn't put off the next look.
    if (!eventId && (await this.awaited()).some(({ keptAt }) => Date.now() - keptAt < newMs)) this.lookLater();
  }

  /** Leaves the tickets of a payment or a claim to a form until that lets go. */
  hold(id: string): () => void {
    const release = this.payments.hold(id);
    return () => {
      release();
      void this.goOn();
    };
  }

  /** A form has told of the tickets: adds the buyer to those who go. A claim of free tickets has no payment. */
  async attend(event: AnyEvent, date?: Occurence | null, paymentId?: string | null): Promise<void> {
    const claimId = this.claims.idOf(event);
    const letGo = this.hold(paymentId ?? claimId);
    if (await this.add(event, date)) {
      if (paymentId) this.payments.forget(paymentId);
      else this.claims.forget(claimId);
    }
    letGo();
  }

  private async awaited(): Promise<Awaited[]> {
    const { payments, claims } = this;
    const all: Awaited[] = [
      ...(await payments.awaited()).map((payment) => ({
        ...payment,
        paymentId: payment.id,
        findTickets: async () => (await payments.lookFor(payment)).tickets,
        forget: () => payments.forget(payment.id),
      })),
      ...(await claims.awaited()).map((claim) => ({
        ...claim,
        isOffered: true,
        findTickets: () => claims.findTickets(claim),
        forget: () => claims.forget(claim.id),
      })),
    ];
    return all.filter(({ id }) => !payments.isHeld(id) && !this.atWork.has(id));
  }

  /** Whoever wants to pay waits for a look, but not for the news that it leads to. */
  private async look(eventId?: string): Promise<Promise<void>[]> {
    const news: Promise<void>[] = [];
    const looks = (await this.awaited())
      .filter((one) => !eventId || one.eventId === eventId)
      .map(async (one) => {
        const tickets = await one.findTickets();
        if (!tickets?.length) return;
        // The buyer may have gone on with it meanwhile, and after a slow answer the next look may have told of it.
        const isAwaited = (await this.awaited()).some(({ id }) => id === one.id);
        if (!isAwaited || this.atWork.has(one.id)) return;
        this.atWork.add(one.id);
        news.push(this.welcome(one, tickets[0]).finally(() => this.atWork.delete(one.id)));
      });
    await inTime(() => Promise.all(looks), patienceMs).catch(() => undefined);
    return news;
  }

  private async welcome(awaited: Awaited, ticket: Ticket): Promise<void> {
    const { id, eventId } = awaited;
    const date = awaited.date ?? dateOf(ticket);
    // At once: the buyer may be about to pay for the same.
    const isTold = awaited.isTold || [...this.forms].some((show) => show({ ...awaited, date }));
    const userId = this.store.getObject('currentUser')!.id!;
    void this.users.getUserTickets();
    const document = ticket.eventType === EventType.REPEAT ? repeatEventPageQuery : eventPageQuery;
    const event = await this.ask<AnyEvent | null>(document, { id: eventId }, 'guest');
    if (isFailure(event) || this.store.getObject('currentUser')?.id !== userId) return;
    if (event && !(await this.add(event, date))) return;
    awaited.forget();
    if (awaited.isOffered && !awaited.isTold) forgetChoice(userId, eventId);
    if (isTold || this.payments.isHeld(id)) return;
    void this.feedback.showToast(translate('TICKETS.ready'), {
      header: event?.title ?? undefined,
      duration: 6000,
      // At the bottom it would lie over the answers to the calendar's question, which comes now.
      position: 'top',
      route: ['/my-event/tickets'],
      about: `tickets of ${id}`,
    });
  }

  private add(event: AnyEvent, date?: Occurence | null): Promise<boolean> {
    const going = { silent: true, chosen: date ? { occurenceId: date.id, start: date.startDate } : undefined };
    // Another payment for the event may be adding it at this moment.
    return tryThreeTimes(() => this.attendance.addUserToEvent(event, going), Boolean);
  }
}

/** Of a claim the ticket alone tells for which date it was. */
const dateOf = ({ eventStartTimestamp: start }: Ticket): Occurence | null =>
  start ? { startDate: new Date(start).toISOString() } : null;
