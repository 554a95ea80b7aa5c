import type { Entity } from 'app/api/models/entity';

/** How a venue is booked from the places tab; the last two are modals. */
export type BookingWay = 'partner' | 'website' | 'email' | 'phone' | 'booking-system-modal' | 'booking';

export function bookingWay({ bookingUrl, config }: Entity): BookingWay {
  const { type, bookingProvider, bookingProviderUsername } = config?.bookingConfig ?? {};
  if (bookingProvider === 'DESIGNMYNIGHT' && bookingProviderUsername) return 'partner';
  if (bookingUrl) return 'website';
  if (bookingProvider === 'EMAIL') return 'email';
  if (type === 'PHONE') return 'phone';
  return type === 'BOOKING' ? 'booking-system-modal' : 'booking';
}
