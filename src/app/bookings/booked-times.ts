import type { Bookings } from 'app/api/models/booking';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { usualMinutesOfRequest } from 'app/shared/usual-booking-length';
import { type Place, clockAt } from './venue-clock';

const minute = 60_000;

/**
 * The venue's location, which tells the time zone of the booking. Without a location, the UTC offset in the booking's
 * `dateTime` is used instead.
 */
export function placeOf({ entity, dateTime }: Bookings): Place {
  return { location: entity?.location, offset: /[+-]\d\d:\d\d$/.exec(dateTime ?? '')?.[0] };
}

/** The start and the end of the booking. */
export function bookedFromTo({ dateTimestamp, durationInMinutes }: Bookings): [Date, Date] {
  return [new Date(dateTimestamp!), new Date(dateTimestamp! + (durationInMinutes || usualMinutesOfRequest) * minute)];
}

/** The start and the end of the booking as a text: "7:30pm to 9:00pm". */
export function bookedTimes(booking: Bookings): string {
  const [start, end] = bookedFromTo(booking).map((time) => clockAt(placeOf(booking), time).format('h:mma'));
  return translate('BOOKING.fromTo', { start, end });
}

export function bookedDate(booking: Bookings, format: string): string {
  return dateText(booking.dateTimestamp, format, placeOf(booking));
}
