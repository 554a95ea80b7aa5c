import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Weekday, weekdays } from 'app/core/utils/helpers/weekday';
import { hoursOf } from 'app/shared/hours/opening-hours';
import { momentAt } from '../venue-clock';

/** When the first and the last guests of a day may come. A time after midnight is on the next date. */
export interface BookableHours {
  first: Date;
  last: Date;
}

const quarter = 15;

/** From opening until so many minutes before closing; null on a day that is closed. */
export function bookableHours(venue: Entity, day: string, minutesBeforeClosing: number): BookableHours | null {
  const today = venue.openHours?.[weekdayOf(day)];
  const hours = hoursOf(today);
  if (!hours) return null;
  const minutes = today?.fullDay ? quarter : minutesBeforeClosing;
  const [first, usualLast, closing] = [hours.open, hours.close - minutes, hours.close].map((time) =>
    momentAt(venue, day, time),
  );
  // Before closing, an hour is missing in the night when the clocks go forward.
  const last = new Date(Math.min(usualLast.getTime(), closing.getTime() - minutes * 60_000));
  return first > last ? null : { first, last };
}

/** Every quarter of an hour from the first to the last, as far as it is still to come. */
export function startsIn({ first, last }: BookableHours, now: Date): Date[] {
  const starts: Date[] = [];
  for (let time = first.getTime(); time <= last.getTime(); time += quarter * 60_000) {
    if (time > now.getTime()) starts.push(new Date(time));
  }
  return starts;
}

export const weekdayOf = (day: string): Weekday => weekdays[dayjs(day).day()];
