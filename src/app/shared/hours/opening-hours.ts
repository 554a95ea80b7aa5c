import type { DayHours, OpenHours } from 'app/api/models/opening-hours';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { type Weekday, weekdays } from 'app/core/utils/helpers/weekday';

const dayLength = 24 * 60;

/** In minutes since the midnight with which the day begins; a venue that closes at 2 at night closes after 26 hours. */
interface Hours {
  open: number;
  close: number;
}

export type DayState = 'ENTITY.temp_closed' | 'EVENTS.venueClosedToday' | 'EVENTS.venueOpenAllDay';

export function isOpen(openHours: OpenHours | null | undefined, now: Date): boolean {
  return !!openSince(openHours, now);
}

/** The day whose hours are running: after midnight it can be yesterday. */
export function openSince(openHours: OpenHours | null | undefined, now: Date): Weekday | null {
  const today = weekdays[now.getDay()];
  if (isFullDay(openHours?.[today])) return today;
  if (lateHours(openHours, now)) return weekdays[(now.getDay() + 6) % 7];
  return runningHours(openHours, now) && today;
}

/** A state of the day, or its hours, which after midnight can be last night's; null when nobody has filled them in. */
export function hoursOfDay(
  openHours: OpenHours | null | undefined,
  now: Date,
  weekday?: number | null,
): DayState | Hours | null {
  if (!openHours || weekdays.every((day) => openHours[day]?.closed)) return 'ENTITY.temp_closed';
  const day = openHours[weekdays[weekday ?? now.getDay()]];
  if (isFullDay(day)) return 'EVENTS.venueOpenAllDay';
  const lastNight = weekday == null && lateHours(openHours, now);
  if (lastNight) return lastNight;
  return day?.closed ? 'EVENTS.venueClosedToday' : hoursOf(day);
}

/** What is shown in place of hours, such as "Closed Today"; null for a day with hours, or with none filled in. */
export function stateOfDay(openHours: OpenHours | null | undefined, now: Date): DayState | null {
  const day = hoursOfDay(openHours, now);
  return typeof day === 'string' ? day : null;
}

/** When an open venue closes, or a closed one opens next: in minutes since midnight, a day ahead or more on a weekday. */
export function nextChange(
  openHours: OpenHours | null | undefined,
  now: Date,
): { time: number; weekday?: Weekday } | null {
  const running = runningHours(openHours, now);
  if (running) return { time: running.close };

  for (let days = 0; days <= weekdays.length; days++) {
    const hours = hoursOf(openHours?.[weekdays[(now.getDay() + days) % 7]]);
    if (!hours || hours.open === hours.close) continue;
    const time = hours.open + days * dayLength;
    if (time < minutesOf(now)) continue;
    if (time < minutesOf(now) + dayLength) return { time };
    return { time, weekday: weekdays[(now.getDay() + Math.floor(time / dayLength)) % 7] };
  }
  return null;
}

/** "5:30 pm" in the user's language, from minutes since midnight. */
export function clockTime(minutes: number): string {
  const hour = Math.floor(minutes / 60) % 24;
  const minute = minutes % 60;
  const shownHour = hour === 0 && minute ? '00' : hour % 12 || 12;
  return `${shownHour}:${String(minute).padStart(2, '0')} ${dateText(new Date(0, 0, 1, hour), 'a')}`;
}

/** "5pm" or "5:30pm". */
export const shortTime = (minutes: number) => clockTime(minutes).replace(/:00| /g, '');

/** The minutes of an hour such as 17.5. Fractions like those of 1:40 fall short of their minute by a hair. */
export const toMinutes = (hour: number) => Math.floor(hour * 60 + 1e-6);

const isFullDay = (day: DayHours | null | undefined) => !!day?.fullDay && !day.closed;

function runningHours(openHours: OpenHours | null | undefined, now: Date): Hours | null {
  const lastNight = lateHours(openHours, now);
  if (lastNight) return lastNight;
  const hours = hoursOf(openHours?.[weekdays[now.getDay()]]);
  return hours && hours.open < minutesOf(now) && minutesOf(now) < hours.close ? hours : null;
}

/** Yesterday's hours while they still run after midnight. */
function lateHours(openHours: OpenHours | null | undefined, now: Date): Hours | null {
  const hours = hoursOf(openHours?.[weekdays[(now.getDay() + 6) % 7]]);
  return hours && minutesOf(now) + dayLength < hours.close ? hours : null;
}

/** An hour of 0 is the midnight that ends the day, one below 0 isn't known. */
export function hoursOf(day: DayHours | null | undefined): Hours | null {
  if (!day || day.closed) return null;
  if (day.fullDay) return { open: 0, close: dayLength };
  if (!isKnown(day.open) || !isKnown(day.close)) return null;
  const open = toMinutes(day.open || 24);
  const close = toMinutes(day.close || 24);
  return { open, close: close < open ? close + dayLength : close };
}

const isKnown = (hour: number | null | undefined): hour is number => hour != null && hour >= 0;

function minutesOf(now: Date): number {
  return now.getHours() * 60 + now.getMinutes() + (now.getTime() % 60_000) / 60_000;
}
