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

/** How an entry of each list is deleted. */
const documents = {
  userBookings: deleteBookingMutation,
  userTables: deleteTableBookingRequestMutation,
};

const lists = { userBookings: ownBookings, userTables: ownTables };

/** Takes back what the user has booked: whatever is cancelled is deleted. */
@Injectable({ providedIn: 'root' })
export class CancellationService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);

  private readonly deleted = new Set<string>();

  /** Asks the user. What was declined can go without a question, and so can what nobody has answered in time. */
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

  /** Deletes the entry if the user is sure, and tells whether it is gone. */
  async cancelBooking(entry: BookingEntry): Promise<boolean> {
    return (await this.isWanted(entry)) && this.deleteBooking(entry);
  }

  /** When that fails or takes too long, the user is told. */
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

  /** Takes the entry out of its list as well. Null when the record is gone, also if it was so before. */
  async deleteRecord(list: keyof typeof documents, id: string): Promise<ErrorType | null> {
    const failure = await this.deleteOnce(documents[list], id);
    if (failure) return failure;
    this.deleted.add(id);
    this.collections.remove(lists[list], { id });
    this.feedback.clearToast(id);
    return null;
  }

  /** Whether an entry was deleted here: then its user has done so, or is told why. */
  hasDeleted({ id }: BookingEntry): boolean {
    return this.deleted.has(id!);
  }
}
