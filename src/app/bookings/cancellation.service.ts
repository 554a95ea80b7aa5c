import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { deleteBookingMutation } from 'app/api/documents/bookings';
import { deleteTableBookingRequestMutation } from 'app/api/documents/table-requests';
import { ErrorType } from 'app/api/error-type';
import { withTimeout } from 'app/api/reach';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { ownTables } from 'app/auth/collections/own-tables';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { bookingTimeout } from './booking-timeout';
import { type BookingEntry, isTable } from './my-bookings/booking-entry';
import { bookingState } from './my-bookings/booking-states';

/** The mutations that delete a booking at a venue, or a request for a table at an event. */
const documents = {
  userBookings: deleteBookingMutation,
  userTables: deleteTableBookingRequestMutation,
};

const lists = { userBookings: ownBookings, userTables: ownTables };

/** Cancels the user's bookings and table requests by deleting them. */
@Injectable({ providedIn: 'root' })
export class CancellationService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);

  private readonly deleted = new Set<string>();

  /**
   * Asks the user to confirm the cancellation. Returns true without asking if the booking was declined or has expired,
   * or if its event was cancelled.
   */
  async isWanted(entry: BookingEntry): Promise<boolean> {
    if (bookingState(entry)?.isOff) return true;
    const [header, message, yes, no] = [
      'ALERT.BOOKING.cancelHeader',
      'ALERT.BOOKING.cancelMessage',
      'COMMON.yes',
      'COMMON.no',
    ].map((key) => translate(key));
    return this.feedback.presentYesNoAlert(header, message, [yes, no]);
  }

  /** Deletes the booking or table request if the user confirms. Resolves to whether it was deleted. */
  async cancelBooking(entry: BookingEntry): Promise<boolean> {
    return (await this.isWanted(entry)) && this.deleteBooking(entry);
  }

  /**
   * Deletes the booking or table request without asking. If that fails or times out, shows a toast and resolves to
   * false.
   */
  async deleteBooking(entry: BookingEntry): Promise<boolean> {
    const list = isTable(entry) ? 'userTables' : 'userBookings';
    const deletion = withTimeout(() => this.deleteRecord(list, entry.id!), bookingTimeout);
    const failure = await deletion.catch(() => ErrorType.NETWORK);
    if (!failure) return true;
    this.logger.error(failure, `${list} - Cancellation Service`);
    const options = { header: translate('COMMON.ooops'), about: entry.id };
    void this.feedback.showToast(translate('BOOKING.deleteFailed'), options);
    return false;
  }

  /**
   * Deletes the record, and removes it from the user's list. Null on success, also if the record was deleted before.
   */
  async deleteRecord(list: keyof typeof documents, id: string): Promise<ErrorType | null> {
    const failure = await this.deleteOnce(documents[list], id);
    if (failure) return failure;
    this.deleted.add(id);
    this.collections.remove(lists[list], { id });
    this.feedback.clearToast(id);
    return null;
  }

  /**
   * Whether this app has deleted the booking, because the user cancelled it or because its table was taken. In both
   * cases, the user already knows.
   */
  hasDeleted({ id }: BookingEntry): boolean {
    return this.deleted.has(id!);
  }
}
