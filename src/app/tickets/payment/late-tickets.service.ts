import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventPageQuery, repeatEventPageQuery } from 'app/api/documents/events';
import { EventType } from 'app/api/enums/app-enums';
import { isFailure } from 'app/api/error-type';
import { tryThreeTimes } from 'app/api/look-again';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { signedInUser } from 'app/auth/signed-in-user';
import { UserService } from 'app/auth/user.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { AttendanceService } from 'app/events/attendance/attendance.service';
import { nextStep } from './next-step';
import type { TriedPayment } from './tried-payment';
import { TriedPaymentsService } from './tried-payments.service';

/** Tickets that come when no form waits for them any more, perhaps since the app was closed. */
@Injectable({ providedIn: 'root' })
export class LateTicketsService extends ApiService {
  private readonly attendance = inject(AttendanceService);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  private readonly tried = inject(TriedPaymentsService);
  private readonly users = inject(UserService);

  /** Looks once for the tickets of each payment, or of those for one event. */
  async goOn(eventId?: string): Promise<void> {
    if (!(await signedInUser(this.store))) return;
    await this.tried.inTurn(async () => {
      const payments = await this.tried.awaited();
      const wanted = payments.filter((payment) => !eventId || payment.eventId === eventId);
      await Promise.all(wanted.map((payment) => this.lookFor(payment)));
    });
  }

  /**
   * Adds the buyer to those who go, which ends the wait for the tickets of a payment. Answers with whether that has
   * worked. A claim of free tickets has no payment.
   */
  async attend(event: AnyEvent, date?: Occurence | null, paymentId?: string | null): Promise<boolean> {
    const going = { silent: true, chosen: date ? { occurenceId: date.id, start: date.startDate } : undefined };
    // Another payment for the event may be adding it at this moment.
    const isGoing = await tryThreeTimes(() => this.attendance.addUserToEvent(event, going), Boolean);
    if (!paymentId) return isGoing;
    if (isGoing) this.tried.forget(paymentId);
    this.tried.atForm.delete(paymentId);
    return isGoing;
  }

  private async lookFor(payment: TriedPayment): Promise<void> {
    const tickets = await this.tried.findTickets(payment);
    const step = nextStep(payment, null, tickets && tickets.length > 0);
    // The buyer may have gone on with it meanwhile.
    if (step === 'go on' && !this.tried.isAtForm(payment)) await this.welcome(payment, tickets![0]);
  }

  private async welcome({ id, eventId, date }: TriedPayment, { eventType }: Ticket): Promise<void> {
    void this.users.getUserTickets();
    const document = eventType === EventType.REPEAT ? repeatEventPageQuery : eventPageQuery;
    const event = await this.ask<AnyEvent | null>(document, { id: eventId }, 'guest');
    if (isFailure(event)) return;
    if (!event) this.tried.forget(id);
    else if (!(await this.attend(event, date, id))) return;
    void this.feedback.showToast(translate('TICKETS.ready'), {
      header: event?.title ?? undefined,
      duration: 6000,
      // At the bottom it would lie over the answers to the calendar's question, which comes now.
      position: 'top',
      route: ['/my-event/tickets'],
    });
  }
}
