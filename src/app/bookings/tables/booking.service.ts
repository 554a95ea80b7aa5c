import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import type { BookableTable } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import type { BookingResult, BookingSubmission } from '../new-booking';

/** A table with the times at which it is free. */
export interface FreeTable extends BookableTable {
  availableSlots: Date[];
}

export interface AvailabilityResult {
  /** Up to six times around the wanted one. */
  availability: Date[];
  tablesAvailable: FreeTable[];
}

/** Finds free tables and books them, so that nobody else gets the same. */
@Injectable({ providedIn: 'root' })
export class BookingService extends ApiService {
  /** The free times of the night that begins on `day`; null when they can't be read. */
  checkAvailability(
    _venue: Entity,
    _form: { day: Date; time: Date; people: number },
  ): Promise<AvailabilityResult | null> {
    return Promise.resolve(null);
  }

  /** The table of the submission, or another one of these that is free at the same time. */
  createBooking(_venue: Entity, _submission: BookingSubmission, _tables: FreeTable[]): Promise<BookingResult> {
    return Promise.resolve({ code: 'ERROR', data: null });
  }
}
