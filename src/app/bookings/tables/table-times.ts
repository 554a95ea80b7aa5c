import type { Entity } from 'app/api/models/entity';
import { bookableHours, startsIn } from '../form/bookable-hours';
import { dateAt, momentAt } from '../venue-clock';
import type { FreeTable } from './free-times';

/** Minutes between the last bookable time and closing, if the venue hasn't set how long a booking takes. */
const usualLastStart = 30;

/** The times at which a table can still be booked on a day, including those after midnight. */
export function tableTimes(venue: Entity, day: string, now: Date): Date[] {
  const hours = bookableHours(venue, day, venue.config?.bookingConfig?.bookingDurationMins || usualLastStart);
  return hours ? startsIn(hours, now) : [];
}

/**
 * Converts a time such as "19:30" or "01:00" to a moment on `day` or in the night after it. If that moment can't be
 * booked, returns the first of `times`.
 */
export function wantedTime(venue: Entity, day: string, times: Date[], time: string | undefined): Date | undefined {
  if (!time || !times.length) return times[0];
  const [hour, minute] = time.split(':').map(Number);
  const moments = [hour, hour + 24].map((hours) => momentAt(venue, day, hours * 60 + minute));
  return moments.find((moment) => moment >= times[0] && moment <= times.at(-1)!) ?? times[0];
}

/**
 * The last bookable time before midnight, for the time picker, which covers only one date. At a bar that is open until
 * two, it is 23:45.
 */
export function lastOfDate(venue: Entity, times: Date[]): Date | undefined {
  return times.findLast((time) => dateAt(venue, time) === dateAt(venue, times[0]));
}

export function tablesAt(time: Date, tables: FreeTable[]): FreeTable[] {
  return tables.filter(({ availableSlots }) => availableSlots.some((slot) => slot.getTime() === time.getTime()));
}

/** The smallest table that is free at this time. */
export function smallestTable(tables: FreeTable[], time: Date): FreeTable | undefined {
  return tablesAt(time, tables).toSorted((one, other) => one.maxPeople! - other.maxPeople!)[0];
}
