import { type Signal, computed } from '@angular/core';
import type { Params } from '@angular/router';
import type { BookingType } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { wayBackTo } from 'app/shared/page/way-back';
import { injectUnsent } from 'app/shared/unsent';
import { dateAt } from '../venue-clock';

/** The user's choices in a booking form so far. A link may fill in the first three fields. */
export interface WantedBooking {
  people?: number;
  /** The date at the venue: "2026-05-06". */
  day?: string;
  /** "19:30" */
  time?: string;
  type?: BookingType;
  notes?: string;
  /** The booking's id, once exactly these choices were sent. The outcome may be unknown. */
  id?: string;
}

/** The choices that every booking needs. */
export type ChosenVisit = Required<Pick<WantedBooking, 'people' | 'day' | 'time'>>;

/**
 * Reads `guests`, `date` (YYYY-MM-DD) and `time` (HH:mm) from a link. Ignores invalid values, past dates and party
 * sizes that the venue doesn't take.
 */
export function wantedBooking(params: Params | null | undefined, venue: Entity): WantedBooking {
  const [guests, date, time] = ['guests', 'date', 'time'].map((name) => String(params?.[name] ?? ''));
  const people = /^\d+$/.test(guests) ? Number(guests) : 0;
  const isWelcome = people >= (venue.minBookingLimit || 1) && people <= (venue.maxBookingLimit || Infinity);
  const isDate = /^\d{4}-\d\d-\d\d$/.test(date) && dayjs(date).format('YYYY-MM-DD') === date;
  const isToCome = isDate && date >= dateAt(venue, Date.now());
  // If the date is ignored, so is its time: it isn't meant for another day.
  const isTime = /^([01]\d|2[0-3]):[0-5]\d$/.test(time) && (isToCome || !date);
  return { ...(isWelcome && { people }), ...(isToCome && { day: date }), ...(isTime && { time }) };
}

/**
 * Returns a path that opens the form again after a sign-in. The path contains the choices, since the phone may end
 * the app meanwhile.
 */
export function wayBackToForm(
  venue: Entity,
  { people, day, time }: ChosenVisit,
  more?: Record<string, string>,
): string {
  return wayBackTo(venue, 'booking', { guests: String(people), date: day, time, ...more });
}

/** Applies the changes. A booking that differs from the one sent is a new one, without the old id. */
function changed(wanted: WantedBooking, changes: WantedBooking): WantedBooking {
  const next = { ...wanted, ...changes };
  return JSON.stringify(next) === JSON.stringify(wanted) ? wanted : { ...next, id: changes.id };
}

export type NextTry = ReturnType<typeof nextTry>;

/** The choices with an id, ready to be sent. Save them before sending: a retry then sends the same booking. */
export function nextTry(wanted: WantedBooking, form: ChosenVisit) {
  const { id } = changed(wanted, form);
  return { wish: { ...wanted, ...form, id: id ?? uuidv4() }, isRetry: !!id };
}

/**
 * The user's choices in a booking form, at first those of the link that opened it. Changed choices are saved until
 * they are sent or their day is over, even if the form closes.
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
    /**
     * To be called when the form opens. Applies the link to the saved choices, or deletes them if their day is over
     * or the link is for another day.
     */
    open(): void {
      const before = kept()();
      if (!before) return;
      const isOver = !!before.day && before.day < dateAt(venue(), Date.now());
      const isForAnother = !!asked().day && asked().day !== before.day;
      kept().set(isOver || isForAnother ? null : changed(before, asked()));
    },
  };
}
