import type { Entity } from 'app/api/models/entity';
import type { BookingSubmission } from '../new-booking';
import { requestTimes } from '../request/request-times';
import { tableTimes } from '../tables/table-times';
import { bookingWay, hasOwnForm } from './booking-way';

/**
 * Whether what was filled in for a venue can be sent to it as it is now. Only what concerns this booking counts: the
 * hours of another day may change, and so may who confirms it.
 */
export function isBookedAsBefore(before: Entity, venue: Entity, { day, dateTime, people }: BookingSubmission): boolean {
  const way = bookingWay(venue);
  if (!hasOwnForm(venue) || way !== bookingWay(before)) return false;

  // A request may be for fewer than a venue expects: it can decline.
  const least = way === 'booking-system-modal' ? venue.minBookingLimit || 1 : 1;
  if (people < least || people > (venue.maxBookingLimit || Infinity)) return false;

  const [start, now] = [Date.parse(dateTime), new Date()];
  const timesOf = way === 'booking-system-modal' ? tableTimes : requestTimes;
  const isPossible = (place: Entity) => timesOf(place, day, now).some((time) => time.getTime() === start);
  return isPossible(venue) || !isPossible(before);
}
