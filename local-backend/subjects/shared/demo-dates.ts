import dayjs from 'dayjs';
import timezone from 'dayjs/plugin/timezone.js';
import utc from 'dayjs/plugin/utc.js';
import { cityNamed } from '../cities/demo-places.ts';

dayjs.extend(utc);
dayjs.extend(timezone);

const day = 24 * 3600 * 1000;

/** Returns a time in the city's time zone. Default: now. */
export function clockIn(city = 'Cape Town', moment?: Date): dayjs.Dayjs {
  return dayjs(moment).tz(cityNamed(city).timezone);
}

/** Returns the date some days from today, at an hour such as 19.5 (7:30pm) in the city's time zone. */
export function inDays(days: number, hour = 12, city = 'Cape Town'): Date {
  const date = clockIn(city).add(days, 'day').format('YYYY-MM-DD');
  return dayjs
    .tz(`${date}T00:00`, cityNamed(city).timezone)
    .add(hour * 60, 'minute')
    .toDate();
}

/** The original date of "The Sourdough Clinic", an event that was postponed. */
export const firstDateOfPutOff = inDays(-9, 20).getTime();

export function daysAgo(days: number): string {
  return new Date(Date.now() - days * day).toISOString();
}

/** Returns the number of days until the given weekday, where 0 is Sunday. Returns 0 if today is that weekday. */
export function daysUntil(weekday: number): number {
  return (weekday - clockIn().day() + 7) % 7;
}
