import type { Bookings, TableBookingRequest } from 'app/api/models/booking';

/** An entry in the user's list of bookings: a booking at a venue, or a request for a table at an event. */
export type BookingEntry = Bookings | TableBookingRequest;

export const isTable = (entry: BookingEntry): entry is TableBookingRequest => 'type' in entry && entry.type === 'TABLE';
