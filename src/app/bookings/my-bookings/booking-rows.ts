import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import { translate } from 'app/core/language/texts';
import { placeOf } from '../booked-times';
import { clockAt } from '../venue-clock';
import { type BookingEntry, isTable } from './booking-entry';
import { shownStatus } from './booking-states';
import { tableWhen } from './table-when';

/** A row of the user's list of bookings: a booking at a venue, or a request for a table at an event. */
export interface BookingRow {
  entry: BookingEntry;
  title?: string | null;
  people?: number | null;
  /** The start, in milliseconds since 1970. Missing if the table's event was deleted. */
  start?: number | null;
  /** The start in the time zone of the venue or the event; null without a start. */
  clock?: ReturnType<typeof clockAt> | null;
  /** The month of the start, shown as a heading above the month's first row. Empty without a start. */
  month: string;
}

/**
 * Merges the user's bookings and table requests, sorted by date. If an entry occurs twice, the later copy is used,
 * since it is more complete.
 */
export function bookingRows(bookings: Bookings[], tables: TableBookingRequest[]): BookingRow[] {
  const entries = new Map<string, BookingEntry>([...bookings, ...tables].map((entry) => [entry.id!, entry]));
  return Array.from(entries.values(), asRow).sort((one, other) => (one.start ?? 0) - (other.start ?? 0));
}

/**
 * The rows to list under the status "confirmed" or "pending". Declined bookings are listed under "pending", where the
 * user waits for a reply.
 * Until the app has checked that no other booking has the same table, a new booking is listed under both: the booking
 * form opens the list with "confirmed" selected.
 */
export function rowsWith(status: string, rows: BookingRow[]): BookingRow[] {
  return rows.filter(({ entry }) => shownStatus(entry) === status || segmentOf(entry) === status);
}

/** The status under which the list of bookings shows the entry. Declined bookings are shown as "pending". */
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

/** If the venue was deleted, the booking still contains its name. */
const ofVenue = (booking: Bookings) => ({
  title: booking.entity?.title ?? booking.entityTitle,
  people: booking.people,
  start: booking.dateTimestamp,
  place: placeOf(booking),
});
