import type { Bookings } from 'app/api/models/booking';
import { dayjs } from 'app/core/utils/helpers/dates';

/** "7:30pm to 9:00pm" */
export function bookedTimes({ dateTimestamp, durationInMinutes }: Bookings): string {
  const start = dayjs(dateTimestamp);
  return [start, start.add(durationInMinutes || 90, 'minute')].map((time) => time.format('h:mma')).join(' to ');
}
