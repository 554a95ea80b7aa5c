import type { Bookings } from 'app/api/models/booking';
import { dayjs } from 'app/core/utils/helpers/dates';

/** When the booking starts, and when it ends. */
export function bookedFromTo({ dateTimestamp, durationInMinutes }: Bookings) {
  const start = dayjs(dateTimestamp);
  return [start, start.add(durationInMinutes || 90, 'minute')];
}

/** "7:30pm to 9:00pm" */
export function bookedTimes(booking: Bookings): string {
  return bookedFromTo(booking)
    .map((time) => time.format('h:mma'))
    .join(' to ');
}
