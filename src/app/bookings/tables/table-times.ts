import type { Entity } from 'app/api/models/entity';
import { bookableHours, startsIn, timeOn } from '../form/bookable-hours';
import type { FreeTable } from './free-times';

/** For venues that don't say how long before closing the last guests may come. */
const usualLastStart = 30;

/** When a table can still be taken in the night that begins on `day`. */
export function tableTimes({ openHours, config }: Entity, day: Date, now: Date): Date[] {
  const hours = bookableHours(openHours, day, config?.bookingConfig?.bookingDurationMins || usualLastStart);
  return hours ? startsIn(hours, now) : [];
}

/** The moment of "19:30" or "01:00" in a night with these times; the first of them when it can't be had. */
export function wantedTime(times: Date[], day: Date, time: string | undefined): Date | undefined {
  if (!time || !times.length) return times[0];
  const [hour, minute] = time.split(':').map(Number);
  const moments = [hour, hour + 24].map((hours) => timeOn(day, hours * 60 + minute));
  return moments.find((moment) => moment >= times[0] && moment <= times.at(-1)!) ?? times[0];
}

/** Where a picker of one date's times ends: at 23:45, though a bar is open until two. */
export function lastOfDate(times: Date[]): Date | undefined {
  return times.findLast((time) => time.getDate() === times[0].getDate());
}

/** The smallest table that is free at this time. */
export function smallestTable(tables: FreeTable[], time: Date): FreeTable | undefined {
  return tables
    .filter(({ availableSlots }) => availableSlots.some((slot) => slot.getTime() === time.getTime()))
    .toSorted((one, other) => one.maxPeople! - other.maxPeople!)[0];
}
