import type { Entity } from 'app/api/models/entity';
import type { WantedBooking } from '../form/wanted-booking';
import { clockAt } from '../venue-clock';

/** What an outside provider is told: how many come, and when by the clock on the venue's wall. */
export interface Visit {
  people: number;
  /** "2026-05-06" */
  date: string;
  /** "19:30" */
  time: string;
}

const hour = 60 * 60 * 1000;

/** What the user wants; else the venue's smallest party and the next full hour, which may be tomorrow's first. */
export function visitTo(venue: Entity, { people, day, time }: WantedBooking): Visit {
  const now = clockAt(venue, Date.now()).format('YYYY-MM-DD HH:mm');
  const nextHour = clockAt(venue, Date.now() + hour).format('YYYY-MM-DD HH:00');
  const wanted = `${day ?? now.slice(0, 10)} ${time ?? nextHour.slice(-5)}`;
  const [arrivalDate, arrivalTime] = (wanted < now ? nextHour : wanted).split(' ');
  return { people: people ?? (venue.minBookingLimit || 2), date: arrivalDate, time: arrivalTime };
}
