import type { Entity } from 'app/api/models/entity';
import type { DayHours } from 'app/api/models/opening-hours';
import { isKnown } from 'app/shared/hours/opening-hours';
import { bookableHours, startsIn, weekdayOf } from '../form/bookable-hours';
import { clockAt, dateAt, momentAt } from '../venue-clock';
import { confirmsAtOnce } from '../ways/booking-way';

const hour = 60;
const quarter = 15;

/** The first day that can be requested. From nine in the evening, it is tomorrow. */
export function firstRequestDay(venue: Entity, now: Date): string {
  return dateAt(venue, now.getTime() + 3 * hour * 60_000);
}

/** The times that can be requested for a day, including those after midnight. Empty if the venue is closed. */
export function requestTimes(venue: Entity, day: string, now: Date): Date[] {
  const isToday = day === dateAt(venue, now);
  const { openHours, location } = venue;
  if (!openHours) {
    const first = momentAt(venue, day, isToday ? 0 : 10 * hour);
    return startsIn({ first, last: momentAt(venue, day, 22 * hour - quarter) }, now);
  }

  // Auto-confirmed bookings must end before the venue closes.
  const minutesBeforeClosing = (confirmsAtOnce(venue) && venue.config?.bookingConfig?.bookingDurationMins) || quarter;
  const weekday = weekdayOf(day);
  const dayHours = isToday ? withUsualHours(openHours[weekday]) : openHours[weekday];
  const hours = bookableHours({ location, openHours: { [weekday]: dayHours } }, day, minutesBeforeClosing);
  if (!hours) return [];
  if (!isToday || !knowsOpening(openHours[weekday])) return startsIn(hours, now);
  // If the venue is already open, offer times only from the next full hour, so that the venue has time to reply.
  const thisHour = clockAt(venue, now).hour();
  const isOpen = hours.first <= momentAt(venue, day, thisHour * hour);
  return startsIn(isOpen ? { ...hours, first: momentAt(venue, day, (thisHour + 1) * hour) } : hours, now);
}

/** If the venue hasn't set the day's opening or closing hour, uses 10:00 or 20:00 instead. */
function withUsualHours(day: DayHours | null | undefined): DayHours | null {
  return day ? { ...day, open: isKnown(day.open) ? day.open : 10, close: isKnown(day.close) ? day.close : 20 } : null;
}

const knowsOpening = (day: DayHours | null | undefined) => !!day?.fullDay || isKnown(day?.open);
