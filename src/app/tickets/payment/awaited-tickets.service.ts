import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventPageQuery, repeatEventPageQuery } from 'app/api/documents/events';
import { listTicketsByPaymentIntentQuery } from 'app/api/documents/tickets';
import { EventType } from 'app/api/enums/app-enums';
import { isFailure, orNull } from 'app/api/error-type';
import { lookAgain, tryThreeTimes } from 'app/api/look-again';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { inCallOrder } from 'app/core/in-call-order';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { TicketService } from '../ticket.service';
import { type AwaitedTickets, readAwaitedTickets, saveAwaitedTickets } from './awaited-tickets';

/** Remembers what was paid, for buyers who close the app before they have their tickets. */
@Injectable({ providedIn: 'root' })
export class AwaitedTicketsService extends ApiService {
  private readonly attendance = inject(AttendanceService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly tickets = inject(TicketService);
  private readonly users = inject(UserService);

  private readonly inOrder = inCallOrder();
  /** Payments that are being gone on with; each ends with whether its tickets are there. */
  private readonly underWay = new Map<string, Promise<boolean>>();

  add(paymentIntentId: string, { id, type }: AnyEvent, occurence?: Occurence | null): void {
    const userId = this.store.getObject('currentUser')!.id!;
    const date = occurence && { id: occurence.id, startDate: occurence.startDate, endDate: occurence.endDate };
    const payment = { paymentIntentId, userId, event: { id, type }, date, paidAt: Date.now() };
    void this.change((payments) => [...payments, payment]);
  }

  /**
   * Adds the buyer to those who go, which ends the wait for the tickets of a payment. Answers with whether that has
   * worked. A claim of free tickets has no payment.
   */
  async attend(event: AnyEvent, date?: Occurence | null, paymentIntentId?: string | null): Promise<boolean> {
    const going = { silent: true, chosen: date ? { occurenceId: date.id, start: date.startDate } : undefined };
    // Another payment for the event may be adding it at this moment.
    const isGoing = await tryThreeTimes(() => this.attendance.addUserToEvent(event, going), Boolean);
    if (isGoing && paymentIntentId) this.remove(paymentIntentId);
    return isGoing;
  }

  /** Who opens the event may be about to pay again, and so hears of tickets that haven't come yet. */
  async goOn(eventId?: string): Promise<void> {
    const user = await signedInUser(this.store);
    const all = await this.inOrder(readAwaitedTickets);
    // Those that have waited too long leave the phone.
    if (!all.length) return this.change((none) => none);
    const payments = all.filter(({ userId }) => userId === user?.id);
    const wanted = payments.filter(({ event }) => !eventId || event.id === eventId);
    const areThere = await Promise.all(wanted.map((payment) => this.finish(payment)));
    const late = eventId && wanted.find((_, index) => !areThere[index]);
    if (!late || !this.isSignedIn(late)) return;
    const message = `${translate('TICKETS.reference')} ${late.paymentIntentId}`;
    void this.feedback.showToast(message, { header: translate('TICKETS.processing') });
  }

  private finish(payment: AwaitedTickets): Promise<boolean> {
    const { paymentIntentId } = payment;
    // Whoever has just paid is told by the modal.
    if (this.tickets.awaited.has(paymentIntentId)) return Promise.resolve(true);
    const earlier = this.underWay.get(paymentIntentId);
    if (earlier) return earlier;
    const work = this.lookFor(payment).finally(() => this.underWay.delete(paymentIntentId));
    this.underWay.set(paymentIntentId, work);
    return work;
  }

  private async lookFor(payment: AwaitedTickets): Promise<boolean> {
    const hasTickets = await lookAgain(() => this.hasTickets(payment));
    if (hasTickets && this.isSignedIn(payment)) await this.welcome(payment);
    return !!hasTickets;
  }

  private isSignedIn({ userId }: AwaitedTickets): boolean {
    return this.store.getObject('currentUser')?.id === userId;
  }

  private async hasTickets({ paymentIntentId }: AwaitedTickets): Promise<boolean> {
    const page = await this.ask(listTicketsByPaymentIntentQuery, { paymentIntentId }, 'user');
    return !!orNull(page)?.items.length;
  }

  private async welcome({ paymentIntentId, event: { id, type }, date }: AwaitedTickets): Promise<void> {
    void this.users.getUserTickets();
    const document = type === EventType.REPEAT ? repeatEventPageQuery : eventPageQuery;
    const event = await this.ask<AnyEvent | null>(document, { id }, 'guest');
    if (isFailure(event)) return;
    if (!event) this.remove(paymentIntentId);
    else if (!(await this.attend(event, date, paymentIntentId))) return;
    void this.feedback.showToast(translate('TICKETS.ready'), {
      header: event?.title ?? undefined,
      duration: 6000,
      // At the bottom it would lie over the answers to the calendar's question, which comes now.
      position: 'top',
      route: ['/my-event/tickets'],
    });
  }

  private remove(paymentIntentId: string): void {
    void this.change((payments) => payments.filter((payment) => payment.paymentIntentId !== paymentIntentId));
  }

  private change(change: (payments: AwaitedTickets[]) => AwaitedTickets[]): Promise<void> {
    return this.inOrder(async () => saveAwaitedTickets(change(await readAwaitedTickets())));
  }
}
