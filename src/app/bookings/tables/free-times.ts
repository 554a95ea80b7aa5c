import { RecordStatus } from 'app/api/enums/app-enums';
import type { BookableTable, Bookings } from 'app/api/models/booking';
import { dayjs } from 'app/core/utils/helpers/dates';

/** A table with the times at which it is free. */
export interface FreeTable extends BookableTable {
  availableSlots: Date[];
}

/**
 * Whether the table can't be booked at `start` because of this booking. A declined booking blocks only its own start
 * time. Any other booking blocks all times that overlap with it.
 */
export function isInTheWay({ dateTimestamp, status }: Bookings, start: Date, durationInMinutes: number): boolean {
  const apart = Math.abs(dateTimestamp! - start.getTime());
  return !apart || (status !== RecordStatus.INACTIVE && apart < durationInMinutes * 60_000);
}

export function withFreeTimes(table: BookableTable, starts: Date[], durationInMinutes: number): FreeTable {
  const bookings = table.bookings?.items ?? [];
  const isFree = (start: Date) => !bookings.some((booking) => isInTheWay(booking, start, durationInMinutes));
  return { ...table, availableSlots: starts.filter(isFree) };
}

/**
 * Up to six free times around the wanted one. If the wanted time is the last one that the time picker offers, all later
 * times of the night are included.
 */
export function timesAround(wanted: Date, free: Date[], lastPick: Date): Date[] {
  const next = free.findIndex((time) => time >= wanted);
  const anchor = Math.max((next < 0 ? free.length : next) - 1, 0);
  return free.slice(Math.max(anchor - 3, 0), wanted < lastPick ? anchor + 3 : undefined);
}

/**
 * The range of `dateTime` for a query of bookings. The backend may compare these values as text, ignoring their UTC
 * offsets, so the range has an extra day at both ends.
 */
export function daysAround(first: Date, last: Date) {
  return { between: [dayjs(first).subtract(1, 'day').toISOString(), dayjs(last).add(1, 'day').toISOString()] };
}
