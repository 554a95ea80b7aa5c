import type { Params } from '@angular/router';
import type { BookingType } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';

/** What the user wants so far. A link may fill in the first three fields. */
export interface WantedBooking {
  people?: number;
  day?: Date;
  /** "19:30" */
  time?: string;
  type?: BookingType;
  notes?: string;
}

/** Reads `guests`, `date` (YYYY-MM-DD) and `time` (HH:mm) of a link, as far as they can be had. */
export function wantedBooking(
  params: Params | null | undefined,
  { minBookingLimit, maxBookingLimit }: Entity,
): WantedBooking {
  const [guests, date, time] = ['guests', 'date', 'time'].map((name) => String(params?.[name] ?? ''));
  const people = /^\d+$/.test(guests) ? Number(guests) : 0;
  const isWelcome = people >= (minBookingLimit || 1) && people <= (maxBookingLimit || Infinity);
  const day = /^\d{4}-\d\d-\d\d$/.test(date) ? dayjs(date) : null;
  const isToCome = day?.format('YYYY-MM-DD') === date && !day.isBefore(dayjs(), 'day');
  return {
    people: isWelcome ? people : undefined,
    day: isToCome ? day!.toDate() : undefined,
    time: /^([01]\d|2[0-3]):[0-5]\d$/.test(time) ? time : undefined,
  };
}
