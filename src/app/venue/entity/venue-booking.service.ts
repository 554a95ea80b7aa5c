import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { BookingDispatchService } from 'app/bookings/booking-dispatch.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { venueBooking } from './venue-booking';

/** Books a venue from its page. */
@Injectable({ providedIn: 'root' })
export class VenueBookingService {
  private readonly bookings = inject(BookingDispatchService);
  private readonly utils = inject(UtilsService);

  async dispatchVenueBooking(venue: Entity, params?: Params): Promise<void> {
    const way = venueBooking(venue);
    await this.bookings.dispatch(way, venue, params);
    if (way === 'website' || way === 'email') this.count(venue);
  }

  private count({ id, publisherId, city }: Entity): void {
    this.utils.addCount(id!, publisherId!, 'PUBLISHER', 'booked', 'entity', 1, city ?? undefined);
  }
}
