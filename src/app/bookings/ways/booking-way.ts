import type { Entity } from 'app/api/models/entity';

/** How a venue takes bookings; the last two are modals. */
export type BookingWay = 'partner' | 'website' | 'email' | 'phone' | 'booking' | 'booking-system-modal';

export const takesBookings = ({ bookingUrl, config }: Entity) =>
  !!(config?.canBook || config?.bookingConfig?.bookingProvider || bookingUrl);

/** How a venue is booked from its page. */
export function bookingWayOfPage({ bookingUrl, bookingTables, config }: Entity): BookingWay {
  const { type, bookingProvider } = config?.bookingConfig ?? {};
  if (bookingProvider === 'DESIGNMYNIGHT') return 'partner';
  if (bookingUrl) return 'website';
  if (type === 'EMAIL') return 'email';
  if (type === 'PHONE') return 'phone';
  return type === 'BOOKING' && bookingTables?.items.length ? 'booking-system-modal' : 'booking';
}

/** How a venue is booked from its card, which knows less of it. */
export function bookingWayOfCard({ bookingUrl, config }: Entity): BookingWay {
  const { type, bookingProvider, bookingProviderUsername } = config?.bookingConfig ?? {};
  if (bookingProvider === 'DESIGNMYNIGHT' && bookingProviderUsername) return 'partner';
  if (bookingUrl) return 'website';
  if (bookingProvider === 'EMAIL') return 'email';
  if (type === 'PHONE') return 'phone';
  return type === 'BOOKING' ? 'booking-system-modal' : 'booking';
}

/** How a venue is booked from the page of the user's follow. */
export function bookingWayOfFollow({ bookingUrl, config }: Entity): BookingWay {
  const { type, bookingProvider } = config?.bookingConfig ?? {};
  if (bookingUrl) return 'website';
  if (bookingProvider === 'EMAIL') return 'email';
  return type === 'BOOKING' ? 'booking-system-modal' : 'booking';
}
