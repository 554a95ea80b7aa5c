import { Injectable, inject } from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Bookings } from 'app/api/models/booking';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { bookedDate } from '../booked-times';
import { BookingService } from '../booking.service';
import { FreeTablesService } from './free-tables.service';
import { isUnsettled } from './unsettled-table';

/**
 * Finds out whether a table is the user's alone where the form couldn't: it had lost the connection, or the phone has
 * ended the app.
 */
@Injectable({ providedIn: 'root' })
export class UnsettledTablesService {
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly freeTables = inject(FreeTablesService);
  private readonly store = inject(StoreService);
  private readonly writer = inject(BookingService);

  private readonly atWork = new Set<string>();
  private readonly settleLater = injectRetry(() => this.settle(this.store.getList('userBookings')?.items ?? []));

  /** Takes what the user has booked. Whoever has lost a table is told. What can't be found out is tried again. */
  async settle(bookings: Bookings[]): Promise<void> {
    await Promise.all(bookings.filter(isUnsettled).map(({ id }) => this.settleOne(id!)));
  }

  private async settleOne(id: string): Promise<void> {
    if (this.atWork.has(id)) return;
    // The form may give up.
    if (this.writer.atWork === id) return this.settleLater();
    this.atWork.add(id);
    // The list may be the phone's copy, which doesn't know what the venue has written since.
    const booking = await this.writer.getBooking(id);
    const failure = isFailure(booking) ? booking : booking && (await this.settleLatest(booking));
    this.atWork.delete(id);
    if (failure) this.settleLater();
  }

  private async settleLatest(booking: Bookings): Promise<ErrorType | void> {
    const hasLost = isUnsettled(booking) && (await this.freeTables.checkDoubleBooking(booking));
    if (isFailure(hasLost)) return hasLost;
    if (!hasLost) this.collections.update(ownBookings, { id: booking.id, status: booking.status, confirmed: true });
    else if (this.store.getObject('currentUser')?.id === booking.userId) {
      const names = { venue: booking.entityTitle, date: bookedDate(booking, 'dddd D MMMM, h:mm a') };
      void this.feedback.showAlert(translate('BOOKING.lostTitle'), translate('BOOKING.lost', names));
    }
  }
}
