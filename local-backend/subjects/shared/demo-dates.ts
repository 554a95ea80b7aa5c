import dayjs from 'dayjs';
import timezone from 'dayjs/plugin/timezone.js';
import utc from 'dayjs/plugin/utc.js';
import { cityNamed } from '../cities/demo-places.ts';

dayjs.extend(utc);
dayjs.extend(timezone);

const day = 24 * 3600 * 1000;

/** What the clocks of a city show; without a moment, at the start. */
export function clockIn(city = 'Cape Town', moment?: Date): dayjs.Dayjs {
  return dayjs(moment).tz(cityNamed(city).timezone);
}

/** So many days from today, at an hour such as 19.5, on the city's clock. */
export function inDays(days: number, hour = 12, city = 'Cape Town'): Date {
  const date = clockIn(city).add(days, 'day').format('YYYY-MM-DD');
  return dayjs
    .tz(`${date}T00:00`, cityNamed(city).timezone)
    .add(hour * 60, 'minute')
    .toDate();
}

/** When the event that was put off should have taken place. */
export const firstDateOfPutOff = inDays(-9, 20).getTime();

export function daysAgo(days: number): string {
  return new Date(Date.now() - days * day).toISOString();
}

/** How many days away the next weekday is, 0 being Sunday; today counts. */
export function daysUntil(weekday: number): number {
  return (weekday - clockIn().day() + 7) % 7;
}
