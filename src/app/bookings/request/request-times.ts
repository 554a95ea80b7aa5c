import type { Entity } from 'app/api/models/entity';
import type { DayHours } from 'app/api/models/opening-hours';
import { isKnown } from 'app/shared/hours/opening-hours';
import { bookableHours, startsIn, weekdayOf } from '../form/bookable-hours';
import { clockAt, dateAt, momentAt } from '../venue-clock';
import { confirmsAtOnce } from '../ways/booking-way';

const hour = 60;
const quarter = 15;

/** From nine in the evening on, a request is for tomorrow at the earliest. */
export function firstRequestDay(venue: Entity, now: Date): string {
  return dateAt(venue, now.getTime() + 3 * hour * 60_000);
}

/** The times for which a venue can be asked, in the night that begins on `day`. None are left when it is closed. */
export function requestTimes(venue: Entity, day: string, now: Date): Date[] {
  const isToday = day === dateAt(venue, now);
  const { openHours, location } = venue;
  if (!openHours) {
    const first = momentAt(venue, day, isToday ? 0 : 10 * hour);
    return startsIn({ first, last: momentAt(venue, day, 22 * hour - quarter) }, now);
  }

  // Where nobody looks at a booking, it has to end before closing.
  const minutesBeforeClosing = (confirmsAtOnce(venue) && venue.config?.bookingConfig?.bookingDurationMins) || quarter;
  const weekday = weekdayOf(day);
  const dayHours = isToday ? withUsualHours(openHours[weekday]) : openHours[weekday];
  const hours = bookableHours({ location, openHours: { [weekday]: dayHours } }, day, minutesBeforeClosing);
  if (!hours) return [];
  if (!isToday || !knowsOpening(openHours[weekday])) return startsIn(hours, now);
  // A venue that is open already has until the next full hour to answer.
  const thisHour = clockAt(venue, now).hour();
  const isOpen = hours.first <= momentAt(venue, day, thisHour * hour);
  return startsIn(isOpen ? { ...hours, first: momentAt(venue, day, (thisHour + 1) * hour) } : hours, now);
}

/** Takes usual hours where the venue has filled in none. */
function withUsualHours(day: DayHours | null | undefined): DayHours | null {
  return day ? { ...day, open: isKnown(day.open) ? day.open : 10, close: isKnown(day.close) ? day.close : 20 } : null;
}

const knowsOpening = (day: DayHours | null | undefined) => !!day?.fullDay || isKnown(day?.open);
