import { now } from 'app/core/clock';
import { isGone } from 'app/shared/event-dates/when-is';
import { bookedFromTo } from '../booked-times';
import { type BookingEntry, isTable } from './booking-entry';
import { tableWhen } from './table-when';

/**
 * Whether the booked time is over, so that the booking can't be cancelled any more. A table at an event is booked until
 * the event ends.
 */
export function isPast(entry: BookingEntry): boolean {
  if (!isTable(entry)) return bookedFromTo(entry)[1] <= now();
  const when = tableWhen(entry);
  return !!when && isGone(when);
}
