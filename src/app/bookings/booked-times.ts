import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import { clockAt } from 'app/core/utils/helpers/place-clock';

const minute = 60_000;

/** When the booking starts, and when it ends. */
export function bookedFromTo({ dateTimestamp, durationInMinutes }: Bookings): [Date, Date] {
  const start = dateTimestamp ?? NaN;
  return [new Date(start), new Date(start + (durationInMinutes || 90) * minute)];
}

/** "7:30pm to 9:00pm" by the venue's clock. */
export function bookedTimes(booking: Bookings, venue: Entity | null | undefined): string {
  return bookedFromTo(booking)
    .map((time) => clockAt(venue, time).format('h:mma'))
    .join(' to ');
}

/** The date of the booking at the venue. */
export function bookedDate({ dateTimestamp }: Bookings, venue: Entity | null | undefined, format: string): string {
  return clockAt(venue, dateTimestamp ?? NaN).format(format);
}
