import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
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
 * Merges the user's bookings and table requests, sorted by date. If a list contains an entry twice, the last copy in
 * the list is used, since it is more complete.
 */
export function bookingRows(bookings: Bookings[], tables: TableBookingRequest[]): BookingRow[] {
  const entries = new Map<string, BookingEntry>([...bookings, ...tables].map((entry) => [entry.id!, entry]));
  return Array.from(entries.values(), asRow).sort((one, other) => (one.start ?? 0) - (other.start ?? 0));
}

/**
 * The rows to list under the status "confirmed" or "pending". A booking that was confirmed automatically is listed
 * under both until the app has checked that its table isn't taken, so that the user finds it right after booking.
 */
export function rowsWith(status: string, rows: BookingRow[]): BookingRow[] {
  return rows.filter(({ entry }) => shownStatus(entry) === status || segmentOf(entry) === status);
}

/**
 * The tab of the booking list that contains the entry: "ACTIVE" for confirmed bookings, "PENDING" for pending and
 * declined ones.
 */
export function segmentOf({ status }: BookingEntry): RecordStatus {
  return status === RecordStatus.INACTIVE ? RecordStatus.PENDING : status!;
}

function asRow(entry: BookingEntry): BookingRow {
  const { place, ...row } = isTable(entry) ? ofTable(entry) : ofVenue(entry);
  const clock = row.start ? clockAt(place, row.start) : null;
  return { entry, ...row, clock, month: dateText(row.start, 'MMMM', place) };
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
