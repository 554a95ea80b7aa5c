import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings } from 'app/api/models/booking';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { serverTime } from 'app/api/server-clock';
import { inEnglish } from 'app/core/language/texts';
import { fullName } from 'app/core/utils/helpers/full-name';
import type { NextTry, WantedBooking } from './form/wanted-booking';
import { hasTable } from './tables/unsettled-table';
import { clockAt } from './venue-clock';
import { confirmsAtOnce } from './ways/booking-way';

/** What a user has filled in, with a start that can be had. */
export interface BookingForm extends WantedBooking {
  start: Date;
  people: number;
  day: string;
}

/** What a booking screen hands over, in the texts that the venue reads. */
export interface BookingSubmission {
  id: string;
  /** The same was sent before, and may have arrived. */
  isRetry: boolean;
  /** On which the night begins. */
  day: string;
  /** The start by the venue's clock, with its offset on that day. */
  dateTime: string;
  people: number;
  notes: string | null;
  timeString: string;
  dateString: string;
  bookingType: string | null;
  /** Missing when the venue is asked, and chooses the table itself. */
  tableId?: string;
}

/**
 * "CHANGED" when nothing was sent, because the venue takes such bookings no more: it comes as it is now. "UNKNOWN" when
 * the connection was lost and nobody can tell whether there is a booking. With "ERROR" there is none, also when the user
 * has thought better of it.
 */
export type BookingResult =
  | { code: 'SUCCESS'; data: Bookings }
  | { code: 'CHANGED'; data: Entity | null }
  | { code: 'TABLE_BOOKED' | 'ERROR' | 'UNKNOWN'; data: null };

export function submissionOf(
  venue: Entity,
  start: Date,
  { wish: { id, day, people, notes, type }, isRetry }: NextTry,
  timeFormat: string,
): BookingSubmission {
  const time = inEnglish(() => clockAt(venue, start));
  return {
    id,
    isRetry,
    day,
    dateTime: time.format('YYYY-MM-DDTHH:mm:ssZ'),
    people,
    notes: notes?.trim() || null,
    timeString: time.format(timeFormat),
    dateString: time.format('dddd Do MMMM YYYY'),
    bookingType: type?.title ?? null,
  };
}

/** The record of a booking. */
export function newBooking(venue: Entity, submission: BookingSubmission, user: User, usualMinutes: number): Bookings {
  const { id, dateTime, people, notes, timeString, dateString, bookingType, tableId = 'na' } = submission;
  const time = serverTime();
  return {
    id,
    userName: user.firstName ? fullName(user) : user.cognitoUsername,
    userId: user.id,
    entityId: venue.id,
    entityTitle: venue.title,
    publisher: venue.publisherId,
    dateTimestamp: Date.parse(dateTime),
    dateTime,
    people,
    notes,
    timeString,
    dateString,
    bookingType,
    tableId,
    durationInMinutes: venue.config?.bookingConfig?.bookingDurationMins || usualMinutes,
    status: firstStatus(venue),
    ...(hasTable({ tableId }) && { confirmed: false }),
    owners: [user.cognitoUsername!, venue.publisher!.cognitoUsername!],
    createdAt: time,
    updatedAt: time,
  };
}

/** Some venues take whoever books; at others the booking waits for their answer. */
export function firstStatus(venue: Entity): RecordStatus {
  return confirmsAtOnce(venue) ? RecordStatus.ACTIVE : RecordStatus.PENDING;
}
