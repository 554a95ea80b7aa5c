import { type Signal, computed } from '@angular/core';
import type { Params } from '@angular/router';
import type { BookingType } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { wayBackTo } from 'app/shared/page/way-back';
import { injectUnsent } from 'app/shared/unsent';
import { dateAt } from '../venue-clock';

/** What the user wants so far. A link may fill in the first three fields. */
export interface WantedBooking {
  people?: number;
  /** "2026-05-06", whatever the date is elsewhere. */
  day?: string;
  /** "19:30" */
  time?: string;
  type?: BookingType;
  notes?: string;
  /** Of the booking, once just this was sent: nobody may have heard what became of it. */
  id?: string;
}

/** What every booking needs. */
export type ChosenVisit = Required<Pick<WantedBooking, 'people' | 'day' | 'time'>>;

/** Reads `guests`, `date` (YYYY-MM-DD) and `time` (HH:mm) of a link, as far as they can be had. */
export function wantedBooking(params: Params | null | undefined, venue: Entity): WantedBooking {
  const [guests, date, time] = ['guests', 'date', 'time'].map((name) => String(params?.[name] ?? ''));
  const people = /^\d+$/.test(guests) ? Number(guests) : 0;
  const isWelcome = people >= (venue.minBookingLimit || 1) && people <= (venue.maxBookingLimit || Infinity);
  const isDate = /^\d{4}-\d\d-\d\d$/.test(date) && dayjs(date).format('YYYY-MM-DD') === date;
  const isToCome = isDate && date >= dateAt(venue, Date.now());
  // The time of a date that can't be had isn't meant for another day.
  const isTime = /^([01]\d|2[0-3]):[0-5]\d$/.test(time) && (isToCome || !date);
  return { ...(isWelcome && { people }), ...(isToCome && { day: date }), ...(isTime && { time }) };
}

/** Opens the form again after a sign-in, with the choice in the query, since the phone may end the app meanwhile. */
export function wayBackToForm(
  venue: Entity,
  { people, day, time }: ChosenVisit,
  more?: Record<string, string>,
): string {
  return wayBackTo(venue, 'booking', { guests: String(people), date: day, time, ...more });
}

/** A wish that changes is another booking, which has no id yet. */
function changed(wanted: WantedBooking, changes: WantedBooking): WantedBooking {
  const next = { ...wanted, ...changes };
  return JSON.stringify(next) === JSON.stringify(wanted) ? wanted : { ...next, id: changes.id };
}

export type NextTry = ReturnType<typeof nextTry>;

/** The wish as it is about to be sent, to be kept before that: at each further try it is the same booking. */
export function nextTry(wanted: WantedBooking, form: ChosenVisit) {
  const { id } = changed(wanted, form);
  return { wish: { ...wanted, ...form, id: id ?? uuidv4() }, isRetry: !!id };
}

/**
 * What a booking screen has filled in: what the link asks for that has opened it, until the user changes something.
 * That stays when the screen closes, whatever has closed it, until it is sent or its day is over.
 */
export function injectWantedBooking(venue: Signal<Entity>, params: Signal<Params | null | undefined>) {
  const unsent = injectUnsent();
  const kept = computed(() => unsent.of<WantedBooking | null>(`booking ${venue().id}`, null));
  const asked = computed(() => wantedBooking(params(), venue()));
  const wanted = computed(() => kept()() ?? asked());
  return {
    wanted,
    save: (changes: WantedBooking) => kept().set(changed(wanted(), changes)),
    forget: () => kept().set(null),
    /** A link changes what it names, and begins anew for another day. To be called when the screen opens. */
    open(): void {
      const before = kept()();
      if (!before) return;
      const isOver = !!before.day && before.day < dateAt(venue(), Date.now());
      const isForAnother = !!asked().day && asked().day !== before.day;
      kept().set(isOver || isForAnother ? null : changed(before, asked()));
    },
  };
}
