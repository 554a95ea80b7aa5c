import type { Entity } from 'app/api/models/entity';
import type { BookingWay } from 'app/bookings/booking-dispatch.service';

/** How a venue is booked from the places tab. */
export function bookingWay({ bookingUrl, config }: Entity): BookingWay {
  const { type, bookingProvider, bookingProviderUsername } = config?.bookingConfig ?? {};
  if (bookingProvider === 'DESIGNMYNIGHT' && bookingProviderUsername) return 'partner';
  if (bookingUrl) return 'website';
  if (bookingProvider === 'EMAIL') return 'email';
  if (type === 'PHONE') return 'phone';
  return type === 'BOOKING' ? 'booking-system-modal' : 'booking';
}
