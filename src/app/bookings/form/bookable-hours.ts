import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Weekday, weekdays } from 'app/core/utils/helpers/weekday';
import { hoursOf } from 'app/shared/hours/opening-hours';
import { momentAt } from '../venue-clock';

/**
 * The first and the last time that can be booked on an opening day. If the venue is open past midnight, the last time
 * is on the next date.
 */
export interface BookableHours {
  first: Date;
  last: Date;
}

const quarter = 15;

/**
 * The first time is at opening, the last one `minutesBeforeClosing` minutes before closing. If the venue is open all
 * day, the last one is 23:45. Null if the venue is closed, or open for less than `minutesBeforeClosing`.
 */
export function bookableHours(venue: Entity, day: string, minutesBeforeClosing: number): BookableHours | null {
  const today = venue.openHours?.[weekdayOf(day)];
  const hours = hoursOf(today);
  if (!hours) return null;
  const minutes = today?.fullDay ? quarter : minutesBeforeClosing;
  const [first, usualLast, closing] = [hours.open, hours.close - minutes, hours.close].map((time) =>
    momentAt(venue, day, time),
  );
  // Leave at least `minutes` real minutes between the last bookable time and closing. If the clocks go forward in that
  // time, subtracting clock times would leave fewer.
  const last = new Date(Math.min(usualLast.getTime(), closing.getTime() - minutes * 60_000));
  return first > last ? null : { first, last };
}

/** Every quarter of an hour from the first to the last time, without those in the past. */
export function startsIn({ first, last }: BookableHours, now: Date): Date[] {
  const starts: Date[] = [];
  for (let time = first.getTime(); time <= last.getTime(); time += quarter * 60_000) {
    if (time > now.getTime()) starts.push(new Date(time));
  }
  return starts;
}

export const weekdayOf = (day: string): Weekday => weekdays[dayjs(day).day()];
