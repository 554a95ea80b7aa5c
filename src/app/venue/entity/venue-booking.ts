import type { Entity } from 'app/api/models/entity';
import type { BookingWay } from 'app/bookings/booking-dispatch.service';
import { hasModal } from 'app/core/modals';

/** How a venue is booked from its page. */
export function venueBooking({ bookingUrl, bookingTables, config, email, phone, publisher }: Entity): BookingWay {
  const booking = config?.bookingConfig;
  const provider = booking?.bookingProvider;
  if (provider === 'DESIGNMYNIGHT') return { way: 'partner', venueId: booking?.bookingProviderUsername ?? '' };
  if (bookingUrl) return { way: 'website', address: bookingUrl };
  if (booking?.type === 'EMAIL') return { way: 'email', to: booking.bookingEmails?.[0] || email };
  if (booking?.type === 'PHONE') {
    return { way: 'phone', number: booking.bookingPhoneNumber || phone || publisher?.phone };
  }
  const hasTable = !!bookingTables?.items.length;
  return {
    way: 'modal',
    selector: hasTable && booking?.type === 'BOOKING' ? 'booking-system-modal' : 'booking',
    cssClass: provider && provider !== 'ZELK' ? 'large-overlay-modal' : undefined,
  };
}

/** Whether a venue takes bookings in a way that the app can go. */
export function canBook(venue: Entity): boolean {
  const { bookingUrl, config } = venue;
  const takesBookings = !!(config?.canBook || config?.bookingConfig?.bookingProvider || bookingUrl);
  const booking = venueBooking(venue);
  return takesBookings && (booking.way !== 'modal' || hasModal(booking.selector));
}
