import type { OpenHours } from 'app/api/models/opening-hours';
import { weekdays } from 'app/core/utils/helpers/weekday';
import { hoursOf } from 'app/venue/hours/opening-hours';

/** When the first and the last guests of a day may come. A time after midnight is on the next date. */
export interface BookableHours {
  first: Date;
  last: Date;
}

const quarter = 15;
const lastQuarter = 24 * 60 - quarter;

/** From opening until so many minutes before closing; null on a day that is closed. */
export function bookableHours(
  openHours: OpenHours | null | undefined,
  day: Date,
  minutesBeforeClosing: number,
): BookableHours | null {
  const today = openHours?.[weekdays[day.getDay()]];
  const hours = hoursOf(today);
  if (!hours) return null;
  const last = today?.fullDay ? lastQuarter : hours.close - minutesBeforeClosing;
  return hours.open > last ? null : { first: timeOn(day, hours.open), last: timeOn(day, last) };
}

/** Every quarter of an hour from the first to the last, as far as it is still to come. */
export function startsIn({ first, last }: BookableHours, now: Date): Date[] {
  const starts: Date[] = [];
  for (let time = first.getTime(); time <= last.getTime(); time += quarter * 60_000) {
    if (time > now.getTime()) starts.push(new Date(time));
  }
  return starts;
}

/** The time so many minutes after midnight by the clock on the wall, also on the day when the clocks change. */
export function timeOn(day: Date, minutes: number): Date {
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), 0, minutes);
}
