import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { WantedBooking } from '../form/wanted-booking';

/** What an outside provider is told: how many come, and when by the clock on the wall. */
export interface Visit {
  people: number;
  /** "2026-05-06" */
  date: string;
  /** "19:30" */
  time: string;
}

/** What the user wants; else the venue's smallest party and the next full hour, which may be tomorrow's first. */
export function visitTo({ minBookingLimit }: Entity, { people, day, time }: WantedBooking): Visit {
  const nextHour = dayjs().add(1, 'hour').startOf('hour');
  const wanted = dayjs(`${dayjs(day).format('YYYY-MM-DD')}T${time ?? nextHour.format('HH:mm')}`);
  const arrival = wanted.isBefore(dayjs()) ? nextHour : wanted;
  return {
    people: people ?? (minBookingLimit || 2),
    date: arrival.format('YYYY-MM-DD'),
    time: arrival.format('HH:mm'),
  };
}
