import type { Entity } from 'app/api/models/entity';
import type { BookingSubmission } from '../new-booking';
import { bookableTimes } from './bookable-times';
import { bookingWay, hasOwnForm } from './booking-way';

/**
 * Whether a filled-in form can still be sent after the venue has changed its settings. Changes that don't affect this
 * booking are ignored, such as other hours on another day or another way of confirming bookings.
 */
export function isBookedAsBefore(before: Entity, venue: Entity, { day, dateTime, people }: BookingSubmission): boolean {
  const way = bookingWay(venue);
  if (!hasOwnForm(venue) || way !== bookingWay(before)) return false;

  // A booking request may be for fewer people than the venue's minimum, since the venue can decline the request.
  const least = way === 'booking-system-modal' ? venue.minBookingLimit || 1 : 1;
  if (people < least || people > (venue.maxBookingLimit || Infinity)) return false;

  const [start, now] = [Date.parse(dateTime), new Date()];
  const isPossible = (place: Entity) => bookableTimes(place, day, now).some((time) => time.getTime() === start);
  return isPossible(venue) || !isPossible(before);
}
