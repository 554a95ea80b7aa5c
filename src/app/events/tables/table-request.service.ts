import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createTableBookingRequestMutation, eventTablesQuery } from 'app/api/documents/table-requests';
import { Drafts } from 'app/api/drafts';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import type { BookableTable, TableBookingRequest } from 'app/api/models/booking';
import type { User } from 'app/api/models/user';
import { withTimeout } from 'app/api/reach';
import { serverTime } from 'app/api/server-clock';
import { signedInUser } from 'app/auth/signed-in-user';
import { bookingTimeout } from 'app/bookings/booking-timeout';
import { NameQuestionService } from 'app/bookings/name/name-question.service';
import { TableService } from 'app/bookings/table.service';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { firstValueFrom } from 'rxjs';
import { AttendanceService } from '../attendance/attendance.service';
import { tablesLeft } from './tables-left';

/**
 * The request that was sent, or "gone" if the table is no longer available. Null if the user has cancelled or sending
 * has failed.
 */
type Outcome = TableBookingRequest | 'gone' | null;

/** The route of the user's pending bookings, which include table requests. */
const ownRequests = ['tabs/tabs/account/bookings/PENDING'];

/** Asks the organisers of an event for a table. */
@Injectable({ providedIn: 'root' })
export class TableRequestService extends ApiService {
  private readonly attendance = inject(AttendanceService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly nameQuestion = inject(NameQuestionService);
  private readonly store = inject(StoreService);
  private readonly tables = inject(TableService);

  private readonly drafts = new Drafts();
  /** The ids of requests that may have reached the backend. */
  private readonly sent = new Set<string>();

  /**
   * Asks the user to confirm, sends the request and shows the outcome. If the request was sent, also adds the event to
   * the user's events. Also updates the tables of `currentEvent`, since other users may have booked some.
   */
  async createTableBooking(table: BookableTable, event: AnyEvent): Promise<Outcome> {
    if (!(await this.confirm('confirm'))) return null;

    await this.nameQuestion.ask();
    const user = await signedInUser(this.store);
    const sent = user ? await this.send(table, user) : ErrorType.ERROR;
    if (isFailure(sent)) this.apologise(sent);
    else if (sent && sent !== 'gone' && this.store.getObject('currentUser')?.id === user!.id) {
      this.showSent();
      void this.attendance.addUserToEvent(event, { silent: true });
    }
    return isFailure(sent) ? null : sent;
  }

  /**
   * Sends the request. A retry after a lost response uses the same id, so there is never a duplicate. After a failure,
   * returns "NETWORK" if the backend may have received the request nevertheless, otherwise "ERROR".
   */
  private send(table: BookableTable, user: User): Promise<Outcome | ErrorType> {
    return this.drafts.send([user.id, table.id], async (id) => {
      const outcome = await this.request(id, table, user).catch(() => ErrorType.NETWORK);
      if (!isFailure(outcome)) return outcome;
      return this.sent.has(id) ? ErrorType.NETWORK : ErrorType.ERROR;
    });
  }

  private async request(id: string, table: BookableTable, user: User): Promise<Outcome | ErrorType> {
    // Milliseconds spent on requests. The time that the user takes to answer the alert doesn't count towards the
    // timeout.
    let waited = 0;
    const within = async <T>(limit: number, work: (end: AbortSignal) => Promise<T>): Promise<T> => {
      const begun = Date.now();
      const answer = await withTimeout(work, limit - waited);
      waited += Date.now() - begun;
      return answer;
    };

    const { eventId } = table;
    const requests = (await within(bookingTimeout, () => firstValueFrom(this.tables.getUserTables(eventId!)))) ?? [];
    const isConfirmed = requests.every((request) => request.id === id) || (await this.confirm('booked'));
    if (!isConfirmed) return null;
    // Check whether a table is left, unless an earlier attempt has already reached the backend: that attempt may itself
    // have taken the last table.
    if (!requests.some((request) => request.id === id)) {
      const event = await within(bookingTimeout, () => this.ask(eventTablesQuery, { id: eventId }));
      if (isFailure(event)) return event;
      if (!this.isLeft(table, event)) return 'gone';
    }
    this.sent.add(id);
    const request = { id, ...newTableRequest(table, user) };
    const created = await within(2 * bookingTimeout, (end) =>
      this.createOnce(createTableBookingRequestMutation, request, end),
    );
    if (created === ErrorType.ERROR) this.sent.delete(id);
    return created;
  }

  /**
   * Whether the table is still available. Updates the event's tables in the store. If the table is gone, shows a
   * toast.
   */
  private isLeft({ id, eventId }: BookableTable, event: Pick<AnyEvent, 'status' | 'tables'> | null): boolean {
    const tables = event?.status === RecordStatus.DELETED ? null : event?.tables;
    if (this.store.getObject('currentEvent')?.id === eventId) this.store.updateObject('currentEvent', { tables });
    const table = tables?.items.find((other) => other.id === id);
    if (table && tablesLeft(table)) return true;
    void this.feedback.showToast(translate(table ? 'EVENTS.TABLES.taken' : 'EVENTS.TABLES.withdrawn'), {
      duration: 3000,
      header: `${translate('TICKETS.SHORTAGE.soClose')} 🥺`,
    });
    return false;
  }

  private confirm(question: 'confirm' | 'booked'): Promise<boolean> {
    const texts = [`${question}Title`, question].map((key) => translate(`EVENTS.TABLES.${key}`));
    const answers = [translate('COMMON.okayButton'), translate('COMMON.cancel')];
    return this.feedback.presentYesNoAlert(texts[0], texts[1], answers);
  }

  private showSent(): void {
    void this.feedback.showToast(translate('EVENTS.TABLES.sent'), {
      duration: 5000,
      header: translate('EVENTS.TABLES.sentTitle'),
      route: ownRequests,
    });
  }

  private apologise(failure: ErrorType): void {
    this.logger.error(failure, 'createTableBooking - Table Request Service');
    if (failure === ErrorType.NETWORK) {
      void this.feedback.showToast(translate('BOOKING.unknown'), { duration: 10_000, route: ownRequests });
      return;
    }
    void this.feedback.showToast(translate('EVENTS.TABLES.failed'), {
      duration: 3000,
      header: `${translate('COMMON.oooops')} 🥺`,
    });
  }
}

function newTableRequest({ id, eventId, owner }: BookableTable, user: User) {
  const now = serverTime();
  return {
    userId: user.id,
    eventId,
    tableId: id,
    tableBookingRequestTableId: id,
    status: 'PENDING',
    paid: false,
    amountPaid: 0,
    owners: [owner, user.cognitoUsername],
    createdAt: now,
    updatedAt: now,
  };
}
