import type { Entity } from 'app/api/models/entity';
import { requestTimes } from '../request/request-times';
import { tableTimes } from '../tables/table-times';
import { bookingWay } from './booking-way';

/** The times of an opening day that the venue's form still offers, including those after midnight. */
export function bookableTimes(venue: Entity, day: string, now: Date): Date[] {
  const timesOf = bookingWay(venue) === 'booking-system-modal' ? tableTimes : requestTimes;
  return timesOf(venue, day, now);
}
