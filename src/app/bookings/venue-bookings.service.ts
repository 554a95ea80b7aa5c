import { Injectable, inject } from '@angular/core';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { LocalPushService } from 'app/notifications/reminders/local-push.service';
import { BookingWriterService } from './booking-writer.service';
import { CancellationService } from './cancellation.service';
import type { BookingResult, BookingSubmission } from './new-booking';

const requestFailed = {
  header: 'Oooops!',
  message: 'Something went wrong whilst attempting to make a booking request. Please try again shortly.',
};

const usualDurationInMinutes = 90;

/** The signed-in user's bookings at venues, and how to ask for one. */
@Injectable({ providedIn: 'root' })
export class VenueBookingsService {
  private readonly cancellation = inject(CancellationService);
  private readonly reminders = inject(LocalPushService);
  private readonly store = inject(StoreService);
  private readonly writer = inject(BookingWriterService);

  /** Asks a venue for a booking, and tells the user when that fails. */
  async createBooking(submission: BookingSubmission, venue: Entity): Promise<BookingResult> {
    const duration = venue.config?.bookingConfig?.bookingDurationMins || usualDurationInMinutes;
    const result = await this.writer.write(venue, submission, duration, requestFailed);
    // Whoever else has the phone by now isn't reminded.
    const isTheirs = result.data?.userId === this.store.getObject('currentUser')?.id;
    if (result.data && isTheirs) void this.setBookingLocalNotiication(result.data);
    return result;
  }

  /** Reminds on the day before of a booking that is two days away or more. */
  async setBookingLocalNotiication({ id, dateTimestamp, entityTitle }: Bookings): Promise<void> {
    const start = dayjs(dateTimestamp);
    if (start.diff(dayjs(), 'day') < 2) return;
    await this.reminders.scheduleNotification({
      id: id!,
      title: '🗓 Zelk Booking Reminder',
      body: `Your Zelk booking at ${entityTitle} is tomorrow at ${start.format('h:mm a')}`,
      at: start.subtract(1, 'day').hour(11).toDate(),
      extra: { route: ['account'] },
    });
  }

  /** Tells whether the booking is gone; so is its reminder then. */
  async deleteBooking({ id }: Bookings): Promise<boolean> {
    const isDeleted = await this.cancellation.delete('userBookings', id!);
    if (isDeleted) void this.reminders.cancelNotification(id!);
    return isDeleted;
  }

  /** Deletes the booking if the user is sure. */
  async cancelBooking(booking: Bookings): Promise<boolean> {
    return (await this.cancellation.isWanted(booking)) && this.deleteBooking(booking);
  }
}
