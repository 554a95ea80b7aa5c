import type { Entity } from 'app/api/models/entity';
import type { DayHours } from 'app/api/models/opening-hours';
import { dateText } from 'app/core/utils/helpers/date-texts';
import type { dayjs } from 'app/core/utils/helpers/dates';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { type Weekday, weekdays } from 'app/core/utils/helpers/weekday';

const dayLength = 24 * 60;

/** A venue's opening hours, and its location, which determines their time zone. */
export type VenueWithHours = Pick<Entity, 'openHours' | 'location'> | null | undefined;

/** Opening hours in minutes since the midnight at which the day begins. Closing at 2:00 at night is 26 × 60. */
interface Hours {
  open: number;
  close: number;
}

export type DayState = 'ENTITY.temp_closed' | 'EVENTS.venueClosedToday' | 'EVENTS.venueOpenAllDay';

export function isOpen(venue: VenueWithHours, now: Date): boolean {
  return !!openSince(venue, now);
}

/**
 * Returns the weekday whose opening hours are running. After midnight, that can be yesterday. Null if the venue is
 * closed.
 */
export function openSince(venue: VenueWithHours, now: Date): Weekday | null {
  const clock = wallClock(venue, now);
  const today = weekdays[clock.day()];
  if (isFullDay(venue?.openHours?.[today])) return today;
  if (lateHours(venue, clock)) return dayBefore(clock);
  return runningHours(venue, clock) && today;
}

/**
 * Returns a day's hours, or the text key of a state such as "Closed Today". After midnight, last night's hours count
 * while they still run. Null if the hours are unknown.
 */
export function hoursOfDay(venue: VenueWithHours, now: Date, weekday?: number | null): DayState | Hours | null {
  const openHours = venue?.openHours;
  if (!openHours || weekdays.every((day) => openHours[day]?.closed)) return 'ENTITY.temp_closed';
  const clock = wallClock(venue, now);
  const day = openHours[weekdays[weekday ?? clock.day()]];
  if (isFullDay(day)) return 'EVENTS.venueOpenAllDay';
  const lastNight = weekday == null && lateHours(venue, clock);
  if (lastNight) return lastNight;
  return day?.closed ? 'EVENTS.venueClosedToday' : hoursOf(day);
}

/**
 * Returns the text key to show in place of today's hours, such as that of "Closed Today". Null if the day has hours,
 * or if they are unknown.
 */
export function stateOfDay(venue: VenueWithHours, now: Date): DayState | null {
  const day = hoursOfDay(venue, now);
  return typeof day === 'string' ? day : null;
}

/**
 * Returns when an open venue closes, or when a closed one opens next. `time` is in minutes since midnight; `weekday`
 * is set if that is a day or more ahead. Null if there is no such time.
 */
export function nextChange(venue: VenueWithHours, now: Date): { time: number; weekday?: Weekday } | null {
  const clock = wallClock(venue, now);
  const running = runningHours(venue, clock);
  if (running) return { time: running.close };

  for (let days = 0; days <= weekdays.length; days++) {
    const hours = hoursOf(venue?.openHours?.[weekdays[(clock.day() + days) % 7]]);
    if (!hours || hours.open === hours.close) continue;
    const time = hours.open + days * dayLength;
    if (time < minutesOf(clock)) continue;
    if (time < minutesOf(clock) + dayLength) return { time };
    return { time, weekday: weekdays[(clock.day() + Math.floor(time / dayLength)) % 7] };
  }
  return null;
}

/** Writes minutes since midnight as a time in the user's language: "5:30 pm". */
export function clockTime(minutes: number): string {
  const hour = Math.floor(minutes / 60) % 24;
  const minute = minutes % 60;
  const shownHour = hour === 0 && minute ? '00' : hour % 12 || 12;
  return `${shownHour}:${String(minute).padStart(2, '0')} ${dateText(new Date(0, 0, 1, hour), 'a')}`;
}

/** Writes minutes since midnight in short: "5pm" or "5:30pm". */
export const shortTime = (minutes: number) => clockTime(minutes).replace(/:00| /g, '');

/**
 * Converts an hour such as 17.5 to minutes. Some fractions are slightly too small: 1:40 is 1.6666666666666665, which
 * gives 99.99999999999999 minutes. So a tiny amount is added before rounding down.
 */
export const toMinutes = (hour: number) => Math.floor(hour * 60 + 1e-6);

const isFullDay = (day: DayHours | null | undefined) => !!day?.fullDay && !day.closed;

function runningHours(venue: VenueWithHours, clock: dayjs.Dayjs): Hours | null {
  const lastNight = lateHours(venue, clock);
  if (lastNight) return lastNight;
  const hours = hoursOf(venue?.openHours?.[weekdays[clock.day()]]);
  return hours && hours.open < minutesOf(clock) && minutesOf(clock) < hours.close ? hours : null;
}

/** Returns yesterday's hours while they still run after midnight, otherwise null. */
function lateHours(venue: VenueWithHours, clock: dayjs.Dayjs): Hours | null {
  const hours = hoursOf(venue?.openHours?.[dayBefore(clock)]);
  return hours && minutesOf(clock) + dayLength < hours.close ? hours : null;
}

/** Returns a day's hours in minutes since midnight. Null if the venue is closed on that day or they are unknown. */
export function hoursOf(day: DayHours | null | undefined): Hours | null {
  if (!day || day.closed) return null;
  if (day.fullDay) return { open: 0, close: dayLength };
  if (!isKnown(day.open) || !isKnown(day.close)) return null;
  // An hour saved as 0 is the midnight at the end of the day.
  const open = toMinutes(day.open || 24);
  const close = toMinutes(day.close || 24);
  return { open, close: close < open ? close + dayLength : close };
}

/** Whether a venue's opening or closing hour is known. An unknown hour is missing or saved as a negative number. */
export const isKnown = (hour: number | null | undefined): hour is number => hour != null && hour >= 0;

const dayBefore = (clock: dayjs.Dayjs) => weekdays[(clock.day() + 6) % 7];

const minutesOf = (clock: dayjs.Dayjs) => clock.diff(clock.startOf('day'), 'minute', true);
