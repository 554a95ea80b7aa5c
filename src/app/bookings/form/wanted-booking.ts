import { type Signal, computed } from '@angular/core';
import type { Params } from '@angular/router';
import type { BookingType } from 'app/api/models/booking-config';
import type { Entity } from 'app/api/models/entity';
import { dayjs } from 'app/core/utils/helpers/dates';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { wayBackTo } from 'app/shared/page/way-back';
import { injectUnsent } from 'app/shared/unsent';
import { dateAt, momentAt, wallClock } from '../venue-clock';
import { bookableTimes } from '../ways/bookable-times';
import { hasOwnForm } from '../ways/booking-way';

/** The user's choices in a booking form so far. A link may fill in the first three fields. */
export interface WantedBooking {
  people?: number;
  /**
   * The date at the venue: "2026-05-06". In the app's own forms, it is the opening day: it includes the times after the
   * following midnight, until the venue closes.
   */
  day?: string;
  /** The time at the venue: "19:30". */
  time?: string;
  type?: BookingType;
  notes?: string;
  /** The id of the booking that was sent with these choices, perhaps without success. Undefined if none was sent. */
  id?: string;
}

/** The choices that every booking needs: the party size, the day and the time. */
export type ChosenVisit = Required<Pick<WantedBooking, 'people' | 'day' | 'time'>>;

/**
 * Reads `guests`, `date` (YYYY-MM-DD) and `time` (HH:mm) from a link. Ignores invalid values, past dates and party
 * sizes that the venue doesn't take. `day` is the link's date, also for a time after midnight.
 */
export function wantedBooking(params: Params | null | undefined, venue: Entity): WantedBooking {
  const [guests, date, time] = ['guests', 'date', 'time'].map((name) => String(params?.[name] ?? ''));
  const people = /^\d+$/.test(guests) ? Number(guests) : 0;
  const isWelcome = people >= (venue.minBookingLimit || 1) && people <= (venue.maxBookingLimit || Infinity);
  const isDate = /^\d{4}-\d\d-\d\d$/.test(date) && dayjs(date).format('YYYY-MM-DD') === date;
  const isToCome = isDate && date >= dateAt(venue, Date.now());
  // If the link's date is invalid or past, ignore the link's time as well: it was meant for that date.
  const isTime = /^([01]\d|2[0-3]):[0-5]\d$/.test(time) && (isToCome || !date);
  return { ...(isWelcome && { people }), ...(isToCome && { day: date }), ...(isTime && { time }) };
}

/**
 * Converts the date of a link to the opening day that the app's own forms use: 00:30 on Saturday belongs to Friday. If
 * the venue can't be booked at that time, removes the time. Otherwise, the form would select 00:30 on Sunday.
 */
function onOpeningDay(venue: Entity, wanted: WantedBooking): WantedBooking {
  const { day, time } = wanted;
  if (!time) return wanted;
  const [hour, minute] = time.split(':').map(Number);
  const isInNightAfter = (openingDay: string) => {
    const last = bookableTimes(venue, openingDay, new Date()).at(-1);
    return !!last && momentAt(venue, openingDay, (24 + hour) * 60 + minute) <= last;
  };
  const date = day ?? dateAt(venue, Date.now());
  const dayBefore = dayjs(date).subtract(1, 'day').format('YYYY-MM-DD');
  if (isInNightAfter(dayBefore)) return { ...wanted, day: dayBefore };
  return day && isInNightAfter(day) ? { ...wanted, time: undefined } : wanted;
}

/**
 * Returns a path that opens the form again after a sign-in. The path contains the choices, since the phone may close
 * the app during the sign-in.
 */
export function wayBackToForm(
  venue: Entity,
  { people, start }: { people: number; start: Date },
  more?: Record<string, string>,
): string {
  const [date, time] = wallClock(venue, start).format('YYYY-MM-DD HH:mm').split(' ');
  return wayBackTo(venue, 'booking', { guests: String(people), date, time, ...more });
}

/**
 * Applies the changes to the choices. If anything differs, the id of the booking that was sent before is dropped: the
 * next attempt sends a new booking.
 */
function changed(wanted: WantedBooking, changes: WantedBooking): WantedBooking {
  const next = { ...wanted, ...changes };
  return JSON.stringify(next) === JSON.stringify(wanted) ? wanted : { ...next, id: changes.id };
}

export type NextTry = ReturnType<typeof nextTry>;

/**
 * Adds the booking's id to the choices. Save the returned `wish` before sending the booking: a retry then uses the same
 * id, and creates no duplicate.
 */
export function nextTry(wanted: WantedBooking, form: ChosenVisit) {
  const { id } = changed(wanted, form);
  return { wish: { ...wanted, ...form, id: id ?? uuidv4() }, isRetry: !!id };
}

/** Whether an opening day is over. After midnight, it goes on while a time of its night can still be booked. */
function isOver(venue: Entity, day: string): boolean {
  const now = new Date();
  return day < dateAt(venue, now) && !bookableTimes(venue, day, now).length;
}

/**
 * The user's choices in a booking form, at first the values from the link that opened the form. Changes are saved, even
 * if the form closes, until the booking succeeds or the chosen day is over.
 */
export function injectWantedBooking(venue: Signal<Entity>, params: Signal<Params | null | undefined>) {
  const unsent = injectUnsent();
  const kept = computed(() => unsent.of<WantedBooking | null>(`booking ${venue().id}`, null));
  const asked = computed(() => {
    const wanted = wantedBooking(params(), venue());
    return hasOwnForm(venue()) ? onOpeningDay(venue(), wanted) : wanted;
  });
  const wanted = computed(() => kept()() ?? asked());
  return {
    wanted,
    save: (changes: WantedBooking) => kept().set(changed(wanted(), changes)),
    forget: () => kept().set(null),
    /**
     * Call this when the form opens: it updates the saved choices with the values from the link. Saved choices for a
     * past day, or for another day than the link's, are discarded.
     */
    open(): void {
      const before = kept()();
      if (!before) return;
      const { day } = asked();
      const isOutdated = day ? day !== before.day : !!before.day && isOver(venue(), before.day);
      kept().set(isOutdated ? null : changed(before, asked()));
    },
  };
}
