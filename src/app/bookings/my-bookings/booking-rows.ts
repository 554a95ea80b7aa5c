import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import { translate } from 'app/core/language/texts';
import { placeOf } from '../booked-times';
import { clockAt } from '../venue-clock';
import { type BookingEntry, isTable } from './booking-entry';
import { shownStatus } from './booking-states';
import { tableWhen } from './table-when';

/** What the list shows of an entry, whichever kind it is. */
export interface BookingRow {
  entry: BookingEntry;
  title?: string | null;
  people?: number | null;
  /** When the booking begins, in milliseconds; missing when the event of a table is gone. */
  start?: number | null;
  /** What the clock there shows then. */
  clock?: ReturnType<typeof clockAt> | null;
  /** Stands above the first row of a month. */
  month: string;
}

/** Both lists as one, by date. Of an entry that has come twice, the later copy stays, which knows more. */
export function bookingRows(bookings: Bookings[], tables: TableBookingRequest[]): BookingRow[] {
  const entries = new Map<string, BookingEntry>([...bookings, ...tables].map((entry) => [entry.id!, entry]));
  return Array.from(entries.values(), asRow).sort((one, other) => (one.start ?? 0) - (other.start ?? 0));
}

/**
 * The rows with a status. Declined ones stand among the pending ones, where the user looks for an answer. A table that
 * waits until it is certain stands among the confirmed ones, too: that's where the form leads.
 */
export function rowsWith(status: string, rows: BookingRow[]): BookingRow[] {
  return rows.filter(({ entry }) => shownStatus(entry) === status || segmentOf(entry) === status);
}

/** The status under which the user finds the entry. */
export function segmentOf({ status }: BookingEntry): RecordStatus {
  return status === RecordStatus.INACTIVE ? RecordStatus.PENDING : status!;
}

function asRow(entry: BookingEntry): BookingRow {
  const { place, ...row } = isTable(entry) ? ofTable(entry) : ofVenue(entry);
  const clock = row.start ? clockAt(place, row.start) : null;
  return { entry, ...row, clock, month: clock?.format('MMMM') ?? '' };
}

function ofTable(request: TableBookingRequest) {
  const { table } = request;
  const when = tableWhen(request);
  return {
    title: translate('BOOKING.tableAt', { event: table?.event?.title ?? table?.title }),
    people: table?.capacity,
    start: when?.start.getTime(),
    place: when?.place,
  };
}

/** When the venue is gone, the booking still knows its name. */
const ofVenue = (booking: Bookings) => ({
  title: booking.entity?.title ?? booking.entityTitle,
  people: booking.people,
  start: booking.dateTimestamp,
  place: placeOf(booking),
});
