import type { Entity } from 'app/api/models/entity';
import { bookableHours, startsIn } from '../form/bookable-hours';
import { dateAt, momentAt } from '../venue-clock';
import type { FreeTable } from './free-times';

/** For venues that don't say how long before closing the last guests may come. */
const usualLastStart = 30;

/** When a table can still be taken in the night that begins on `day`. */
export function tableTimes(venue: Entity, day: string, now: Date): Date[] {
  const hours = bookableHours(venue, day, venue.config?.bookingConfig?.bookingDurationMins || usualLastStart);
  return hours ? startsIn(hours, now) : [];
}

/** The moment of "19:30" or "01:00" in a night with these times; the first of them when it can't be had. */
export function wantedTime(venue: Entity, day: string, times: Date[], time: string | undefined): Date | undefined {
  if (!time || !times.length) return times[0];
  const [hour, minute] = time.split(':').map(Number);
  const moments = [hour, hour + 24].map((hours) => momentAt(venue, day, hours * 60 + minute));
  return moments.find((moment) => moment >= times[0] && moment <= times.at(-1)!) ?? times[0];
}

/** Where a picker of one date's times ends: at 23:45, though a bar is open until two. */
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
