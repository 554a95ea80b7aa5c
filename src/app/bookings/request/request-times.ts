import type { DayHours, OpenHours } from 'app/api/models/opening-hours';
import { dayjs } from 'app/core/utils/helpers/dates';
import { weekdays } from 'app/core/utils/helpers/weekday';
import { bookableHours, startsIn, timeOn } from '../form/bookable-hours';

const quarter = 15;

/** From nine in the evening on, a request is for tomorrow at the earliest. */
export function firstRequestDay(now: Date): Date {
  return timeOn(now, now.getHours() > 20 ? 24 * 60 : 0);
}

/** The times for which a venue can be asked, in the night that begins on `day`. None are left when it is closed. */
export function requestTimes(openHours: OpenHours | null | undefined, day: Date, now: Date): Date[] {
  const isToday = dayjs(day).isSame(now, 'day');
  if (!openHours) {
    const first = timeOn(day, isToday ? 0 : 10 * 60);
    return startsIn({ first, last: timeOn(day, 22 * 60 - quarter) }, now);
  }

  const weekday = weekdays[day.getDay()];
  const dayHours = isToday ? withUsualHours(openHours[weekday]) : openHours[weekday];
  const hours = bookableHours({ [weekday]: dayHours }, day, quarter);
  if (!hours) return [];
  // A venue that is open already has until the next full hour to answer.
  const thisHour = dayjs(now).startOf('hour');
  const first = thisHour.isBefore(hours.first) ? hours.first : thisHour.add(1, 'hour').toDate();
  return startsIn({ first, last: hours.last }, now);
}

/** Takes usual hours where the venue has filled in none. */
function withUsualHours(day: DayHours | null | undefined): DayHours | null {
  if (!day) return null;
  const orUsual = (hour: number | null | undefined, usual: number) => (hour == null || hour < 0 ? usual : hour);
  return { ...day, open: orUsual(day.open, 10), close: orUsual(day.close, 20) };
}
