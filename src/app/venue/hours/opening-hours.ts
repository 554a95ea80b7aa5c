import type { DayHours, OpenHours } from 'app/api/models/opening-hours';
import { weekdays } from 'app/core/utils/helpers/weekday';

const dayLength = 24 * 60;

/** In minutes since the midnight with which the day begins; a venue that closes at 2 at night closes after 26 hours. */
interface Hours {
  open: number;
  close: number;
}

export type DayState = 'ENTITY.temp_closed' | 'EVENTS.venueClosedToday' | 'EVENTS.venueOpenAllDay';

export function isOpen(openHours: OpenHours | null | undefined, now: Date): boolean {
  if (lateHours(openHours, now)) return true;
  const today = openHours?.[weekdays[now.getDay()]];
  if (!today || today.closed) return false;
  if (today.fullDay) return true;
  const hours = hoursOf(today);
  return !!hours && hours.open < minutesOf(now) && minutesOf(now) < hours.close;
}

/** A state of the day, or its hours and whether they are running; null when nobody has filled them in. */
export function hoursOfDay(
  openHours: OpenHours | null | undefined,
  now: Date,
  weekday?: number | null,
): DayState | (Hours & { running: boolean }) | null {
  if (!openHours || weekdays.every((day) => openHours[day]?.closed)) return 'ENTITY.temp_closed';

  const isToday = weekday == null;
  const lastNight = isToday && lateHours(openHours, now);
  if (lastNight) return { ...lastNight, running: true };

  const day = openHours[weekdays[weekday ?? now.getDay()]];
  if (day?.closed) return 'EVENTS.venueClosedToday';
  const hours = hoursOf(day);
  if (!hours) return day?.fullDay ? 'EVENTS.venueOpenAllDay' : null;

  const time = minutesOf(now);
  const runsAt = (minutes: number) => hours.open <= minutes && minutes < hours.close;
  return { ...hours, running: runsAt(time) || (!isToday && runsAt(time + dayLength)) };
}

/** "5:30 pm", from minutes since midnight. */
export function clockTime(minutes: number): string {
  const hour = Math.floor(minutes / 60) % 24;
  const minute = minutes % 60;
  const shownHour = hour === 0 && minute ? '00' : hour % 12 || 12;
  return `${shownHour}:${String(minute).padStart(2, '0')} ${hour < 12 ? 'am' : 'pm'}`;
}

/** The minutes of an hour such as 17.5. Fractions like those of 1:40 fall short of their minute by a hair. */
export const toMinutes = (hour: number) => Math.floor(hour * 60 + 1e-6);

/** Yesterday's hours while they still run after midnight. */
function lateHours(openHours: OpenHours | null | undefined, now: Date): Hours | null {
  const yesterday = openHours?.[weekdays[(now.getDay() + 6) % 7]];
  const hours = yesterday?.closed || yesterday?.fullDay ? null : hoursOf(yesterday);
  return hours && minutesOf(now) + dayLength < hours.close ? hours : null;
}

/** An hour of 0 is the midnight that ends the day. */
function hoursOf(day: DayHours | null | undefined): Hours | null {
  if (day?.open == null || day.close == null) return null;
  const open = toMinutes(day.open || 24);
  const close = toMinutes(day.close || 24);
  return { open, close: close < open ? close + dayLength : close };
}

function minutesOf(now: Date): number {
  return now.getHours() * 60 + now.getMinutes() + (now.getTime() % 60_000) / 60_000;
}
