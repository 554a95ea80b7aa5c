import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { venueToBookQuery } from 'app/api/documents/bookings';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { takesBookings } from './ways/booking-way';

/** Reads a venue with everything that booking there depends on. */
@Injectable({ providedIn: 'root' })
export class VenueToBookService extends ApiService {
  /**
   * Loads the venue's latest record. Null if the venue was deleted, or has stopped taking bookings since `place` was
   * loaded.
   */
  async read(place: Entity): Promise<Entity | null | ErrorType> {
    const venue = await this.ask(venueToBookQuery, { id: place.id });
    if (!venue || isFailure(venue)) return venue;
    // A link may lead to a venue that has never taken bookings. Return the record of such a venue, not null.
    const hasStopped = takesBookings(place) && !takesBookings(venue);
    return hasStopped || venue.status === RecordStatus.DELETED ? null : venue;
  }
}
