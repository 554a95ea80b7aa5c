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

/** A filled-in booking form, with a start time that is available. */
export interface BookingForm extends WantedBooking {
  start: Date;
  people: number;
  day: string;
}

/** The data that a booking form submits. The date and the time are written in English, for the venue's staff. */
export interface BookingSubmission {
  id: string;
  /** Whether this booking was sent before, so that it may already exist. */
  isRetry: boolean;
  /** The day, such as "2026-05-06". It includes the times after the following midnight, until the venue closes. */
  day: string;
  /** The start in the venue's time zone: "2026-05-06T19:30:00+02:00". */
  dateTime: string;
  people: number;
  notes: string | null;
  timeString: string;
  dateString: string;
  bookingType: string | null;
  /** Missing for a booking request: the venue then chooses the table. */
  tableId?: string;
}

/**
 * The outcome of a booking.
 * "CHANGED": nothing was sent, since the venue no longer takes such bookings; `data` is the venue as it is now.
 * "UNKNOWN": the connection was lost, and the booking may exist or not.
 * "ERROR": there is no booking, because it failed or the user decided against it.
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

/** Builds the record of a new booking. */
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

/** The status of a new booking: confirmed if the venue confirms automatically, otherwise pending. */
export function firstStatus(venue: Entity): RecordStatus {
  return confirmsAtOnce(venue) ? RecordStatus.ACTIVE : RecordStatus.PENDING;
}
