import type { Entity } from 'app/api/models/entity';
import { isOffered } from '../tables/offered-table';

/** How a venue takes bookings. "booking" and "booking-system-modal" are the names of the modals that open. */
export type BookingWay = 'partner' | 'website' | 'email' | 'phone' | 'booking' | 'booking-system-modal';

export const takesBookings = ({ bookingUrl, config }: Entity) =>
  !!(config?.canBook || config?.bookingConfig?.bookingProvider || bookingUrl);

/** How the venue takes bookings. Needs the venue's complete record: lists contain only parts of it. */
export function bookingWay({ bookingUrl, bookingTables, config }: Entity): BookingWay {
  const { type, bookingProvider } = config?.bookingConfig ?? {};
  if (bookingProvider === 'DESIGNMYNIGHT') return 'partner';
  if (bookingUrl) return 'website';
  if (type === 'EMAIL') return 'email';
  if (type === 'PHONE') return 'phone';
  return type === 'BOOKING' && bookingTables?.items.some(isOffered) ? 'booking-system-modal' : 'booking';
}

/** Whether an outside provider's page is shown instead of a form. */
export function hasOutsideProvider({ config }: Entity): boolean {
  const provider = config?.bookingConfig?.bookingProvider;
  return !!provider && provider !== 'EMAIL' && provider !== 'ZELK';
}

/** Whether the user fills in a form of this app. */
export function hasOwnForm(venue: Entity): boolean {
  const way = bookingWay(venue);
  return way === 'booking-system-modal' || (way === 'booking' && !hasOutsideProvider(venue));
}

/**
 * Whether bookings are confirmed automatically. If users book a particular table at the venue, the venue must also
 * still offer at least one table.
 */
export function confirmsAtOnce({ bookingTables, config }: Entity): boolean {
  const { type, canAutoBook } = config?.bookingConfig ?? {};
  return !!canAutoBook && (type !== 'BOOKING' || !!bookingTables?.items.some(isOffered));
}
