import type { Entity } from 'app/api/models/entity';
import { isOffered } from '../tables/offered-table';

/** How a venue takes bookings; the last two are modals. */
export type BookingWay = 'partner' | 'website' | 'email' | 'phone' | 'booking' | 'booking-system-modal';

export const takesBookings = ({ bookingUrl, config }: Entity) =>
  !!(config?.canBook || config?.bookingConfig?.bookingProvider || bookingUrl);

/** How a venue is booked, wherever the user finds it. It takes the whole venue to tell. */
export function bookingWay({ bookingUrl, bookingTables, config }: Entity): BookingWay {
  const { type, bookingProvider } = config?.bookingConfig ?? {};
  if (bookingProvider === 'DESIGNMYNIGHT') return 'partner';
  if (bookingUrl) return 'website';
  if (type === 'EMAIL') return 'email';
  if (type === 'PHONE') return 'phone';
  return type === 'BOOKING' && bookingTables?.items.some(isOffered) ? 'booking-system-modal' : 'booking';
}

/** Whether the page of an outside provider is shown in place of a form. */
export function hasOutsideProvider({ config }: Entity): boolean {
  const provider = config?.bookingConfig?.bookingProvider;
  return !!provider && provider !== 'EMAIL' && provider !== 'ZELK';
}

/** Whether the user fills in a form of this app. */
export function hasOwnForm(venue: Entity): boolean {
  const way = bookingWay(venue);
  return way === 'booking-system-modal' || (way === 'booking' && !hasOutsideProvider(venue));
}

/** Whether a booking needs no answer there. Where guests book tables, only a table that has been found is certain. */
export function confirmsAtOnce({ bookingTables, config }: Entity): boolean {
  const { type, canAutoBook } = config?.bookingConfig ?? {};
  return !!canAutoBook && (type !== 'BOOKING' || !!bookingTables?.items.some(isOffered));
}
