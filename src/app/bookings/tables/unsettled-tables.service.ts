import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getBookingsQuery } from 'app/api/documents/bookings';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Bookings } from 'app/api/models/booking';
import { retryUntilFound } from 'app/api/retries';
import { ownBookings } from 'app/auth/collections/own-bookings';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { bookedDate } from '../booked-times';
import { FreeTablesService } from './free-tables.service';
import { isUnsettled } from './unsettled-table';

/**
 * Checks in the background that no other booking has the same table as the user's. This is necessary if the booking
 * form couldn't finish the check, because the connection was lost or the app was closed.
 */
@Injectable({ providedIn: 'root' })
export class UnsettledTablesService extends ApiService {
  private readonly collections = inject(UserCollectionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly freeTables = inject(FreeTablesService);
  private readonly store = inject(StoreService);

  /** The id of the booking that a form is sending. */
  atForm?: string;

  /** For bookings with an unknown outcome, by id: the function to call once the booking is found. */
  private readonly wanted = new Map<string, (booking: Bookings) => void>();
  private readonly atWork = new Set<string>();
  private readonly settleLater = injectRetry(() => this.settle(this.store.getList('userBookings')?.items ?? []));

  /**
   * Checks in the background whether a booking with an unknown outcome exists. Calls `keep` if it does, and if no other
   * booking has the same table.
   */
  settleWhenFound(id: string, keep: (booking: Bookings) => void): void {
    this.wanted.set(id, keep);
    this.settleLater();
  }

  /**
   * Checks whether other bookings have the same tables as the user's. If the user has lost a table, an alert says so.
   * Failed checks are retried.
   */
  async settle(bookings: Bookings[]): Promise<void> {
    const ids = new Set([...bookings.filter(isUnsettled).map(({ id }) => id!), ...this.wanted.keys()]);
    await Promise.all([...ids].map((id) => this.settleOne(id)));
  }

  private async settleOne(id: string): Promise<void> {
    if (this.atWork.has(id)) return;
    // The booking form is still sending this booking or checking its table. Check again later, in case the form can't
    // finish.
    if (this.atForm === id) return this.settleLater();
    this.atWork.add(id);
    // Read the record again: the list may be a saved copy without the venue's latest changes.
    const booking = await retryUntilFound(() => this.findOwn(getBookingsQuery, id));
    const failure = isFailure(booking) ? booking : booking && (await this.settleLatest(booking));
    this.atWork.delete(id);
    if (failure) this.settleLater();
    else this.wanted.delete(id);
  }

  private async settleLatest(booking: Bookings): Promise<ErrorType | void> {
    const hasLost = isUnsettled(booking) && (await this.freeTables.checkDoubleBooking(booking));
    if (isFailure(hasLost)) return hasLost;
    if (!hasLost) this.confirm(booking);
    else if (this.store.getObject('currentUser')?.id === booking.userId) {
      const names = { venue: booking.entityTitle, date: bookedDate(booking, 'dddd D MMMM, h:mm a') };
      void this.feedback.showAlert(translate('BOOKING.lostTitle'), translate('BOOKING.lost', names));
    }
  }

  private confirm(booking: Bookings): void {
    const { id, status } = booking;
    const isListed = this.store.getList('userBookings')?.items.some((other) => other.id === id);
    if (isListed) this.collections.update(ownBookings, { id, status, confirmed: true });
    else this.wanted.get(id!)?.(booking);
  }
}
