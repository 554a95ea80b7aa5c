import type { Entity } from 'app/api/models/entity';
import { type BookingWay, canBookBy } from 'app/bookings/booking-dispatch.service';

/** How a venue is booked from its page. */
export function venueBooking({ bookingUrl, bookingTables, config }: Entity): BookingWay {
  const { type, bookingProvider } = config?.bookingConfig ?? {};
  if (bookingProvider === 'DESIGNMYNIGHT') return 'partner';
  if (bookingUrl) return 'website';
  if (type === 'EMAIL') return 'email';
  if (type === 'PHONE') return 'phone';
  return type === 'BOOKING' && bookingTables?.items.length ? 'booking-system-modal' : 'booking';
}

/** Whether a venue takes bookings in a way that the app can go. */
export function canBook(venue: Entity): boolean {
  const { bookingUrl, config } = venue;
  const takesBookings = !!(config?.canBook || config?.bookingConfig?.bookingProvider || bookingUrl);
  return takesBookings && canBookBy(venueBooking(venue));
}
