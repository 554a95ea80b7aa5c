import { now } from 'app/core/clock';
import { isGone } from 'app/shared/event-dates/when-is';
import { bookedFromTo } from '../booked-times';
import { type BookingEntry, isTable } from './booking-entry';
import { tableWhen } from './table-when';

/** Whether the guests have left again: then nobody cancels any more. A table at an event ends with that. */
export function isPast(entry: BookingEntry): boolean {
  if (!isTable(entry)) return bookedFromTo(entry)[1] <= now();
  const when = tableWhen(entry);
  return !!when && isGone(when);
}
