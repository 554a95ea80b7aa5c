import { Injectable, inject } from '@angular/core';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { BookingWriterService } from './booking-writer.service';
import { CancellationService } from './cancellation.service';
import type { BookingResult, BookingSubmission } from './new-booking';

const requestFailed = { header: 'COMMON.oooops', message: 'BOOKING.requestFailed' };

const usualDurationInMinutes = 90;

/** The signed-in user's bookings at venues, and how to ask for one. */
@Injectable({ providedIn: 'root' })
export class VenueBookingsService {
  private readonly cancellation = inject(CancellationService);
  private readonly writer = inject(BookingWriterService);

  /** Asks a venue for a booking, and tells the user when that fails. */
  createBooking(submission: BookingSubmission, venue: Entity): Promise<BookingResult> {
    return this.writer.write(venue, submission, usualDurationInMinutes, requestFailed);
  }

  /** Tells whether the booking is gone. */
  deleteBooking({ id }: Bookings): Promise<boolean> {
    return this.cancellation.delete('userBookings', id!);
  }

  /** Deletes the booking if the user is sure. */
  async cancelBooking(booking: Bookings): Promise<boolean> {
    return (await this.cancellation.isWanted(booking)) && this.deleteBooking(booking);
  }
}
