import type { Bookings, TableBookingRequest } from 'app/api/models/booking';

/** What the user's bookings hold: those at venues, and requests for tables at events. */
export type BookingEntry = Bookings | TableBookingRequest;

export const isTable = (entry: BookingEntry): entry is TableBookingRequest => 'type' in entry && entry.type === 'TABLE';
