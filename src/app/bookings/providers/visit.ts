import type { Entity } from 'app/api/models/entity';
import type { WantedBooking } from '../form/wanted-booking';
import { clockAt } from '../venue-clock';

/** The data for an outside provider: the party size, and the date and time in the venue's time zone. */
export interface Visit {
  people: number;
  /** The date, such as "2026-05-06". */
  date: string;
  /** The time, such as "19:30". */
  time: string;
}

const hour = 60 * 60 * 1000;

/**
 * The visit that the user wants. By default, and if the wanted time has passed, it begins at the next full hour,
 * which may be tomorrow. The default party size is the venue's minimum, or two.
 */
export function visitTo(venue: Entity, { people, day, time }: WantedBooking): Visit {
  const now = clockAt(venue, Date.now()).format('YYYY-MM-DD HH:mm');
  const nextHour = clockAt(venue, Date.now() + hour).format('YYYY-MM-DD HH:00');
  const wanted = `${day ?? now.slice(0, 10)} ${time ?? nextHour.slice(-5)}`;
  const [arrivalDate, arrivalTime] = (wanted < now ? nextHour : wanted).split(' ');
  return { people: people ?? (venue.minBookingLimit || 2), date: arrivalDate, time: arrivalTime };
}
