import { now } from 'app/core/clock';
import { isGone } from 'app/shared/event-dates/when-is';
import { bookedFromTo } from '../booked-times';
import { type BookingEntry, isTable } from './booking-entry';
import { tableWhen } from './table-when';

/**
 * Whether the visit is over, so that it can't be cancelled any more. For a table at an event, it ends with the event.
 */
export function isPast(entry: BookingEntry): boolean {
  if (!isTable(entry)) return bookedFromTo(entry)[1] <= now();
  const when = tableWhen(entry);
  return !!when && isGone(when);
}
