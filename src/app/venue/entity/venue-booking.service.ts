/*
 * Picks the way to book a venue, lets the dispatcher carry it out, then calls `addVenueCount` for
 * two of the ways.
 */
import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { BookingDispatchService } from 'app/bookings/booking-dispatch.service';
import { bookingWayOfPage } from 'app/bookings/booking-way';
import { UtilsService } from 'app/core/utils/utils.service';

/** Books a venue from its page. */
@Injectable({ providedIn: 'root' })
export class VenueBookingService {
  private readonly bookings = inject(BookingDispatchService);
  private readonly utils = inject(UtilsService);

  async dispatchVenueBooking(venue: Entity, params?: Params): Promise<void> {
    const way = bookingWayOfPage(venue);
    await this.bookings.dispatch(way, venue, params);
    // Runs after the awaited dispatch, so a dispatch that rejects ends the method before this
    // call.
    if (way === 'website' || way === 'email') this.utils.addVenueCount(venue, 'booked');
  }
}
