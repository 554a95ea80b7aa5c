import type { DayCode } from 'app/api/models/day-code';
import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import type { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt, wallClock } from 'app/core/utils/helpers/place-clock';

export interface OfferAvailability {
  /** Whether the offer can be used now. */
  isAvailable: boolean;
  /**
   * When the offer can be used: a day with hours ("Mon, 18:00-23:00"), the hours alone, or the first day of an offer
   * that hasn't begun ("June 16, 2015"). Null if it can be used all day today.
   */
  nextDateAvailable: string | null;
}

const everyDay = [0, 1, 2, 3, 4, 5, 6];
const groups: Record<DayCode, number[]> = { 7: everyDay, 8: [1, 2, 3, 4, 5], 9: [0, 6] };

/**
 * The weekdays on which an offer is available, with 0 for Sunday. Empty for an offer on irregular dates (day code -1).
 */
export function offerDays(codes: DayCode[] | null | undefined): number[] {
  if (!codes?.length) return everyDay;
  const days = codes.flatMap((code) => groups[code] ?? code);
  return everyDay.filter((day) => days.includes(day));
}

/**
 * Whether an offer can be used at a given time and, if not, when next. Uses the time zone of the offer's venue or, if
 * the offer isn't tied to one venue, the device's time zone.
 */
export function offerAvailability(offer: SpecialOffer, at: Date): OfferAvailability {
  if (!hasBegun(offer, at)) {
    return {
      isAvailable: false,
      nextDateAvailable: firstDayText(offer),
    };
  }

  const isAvailable = isWithinHours(offer, at, offerDays(offer.daysAvailable));
  const day = isAvailable || !offer.daysAvailable?.length ? null : nextDay(offer, at);
  return { isAvailable, nextDateAvailable: [day, hoursText(offer)].filter(Boolean).join(', ') || null };
}

/** Whether the first day of the offer has come. An offer without a first day has always begun. */
export function hasBegun(offer: SpecialOffer, at: Date): boolean {
  const day = firstDay(offer);
  return !day || day <= dateAt(offer.entity, at);
}

/** The first day of the offer, such as "June 16, 2015". Empty if the offer has none. */
export const firstDayText = (offer: SpecialOffer) =>
  dateText(firstDay(offer), translate('OFFERS.AVAILABILITY.dateFormat'));

const firstDay = ({ dateAvailable, entity }: SpecialOffer) => dayIn(dateAvailable, entity);

/**
 * Converts a date from the backend, which is a day or a timestamp, to a day such as "2015-06-16", in the time zone of
 * `place`. Null if the date is missing or invalid.
 */
export function dayIn(date: string | null | undefined, place: Place | null | undefined): string | null {
  if (!date || !Date.parse(date)) return null;
  return /^[\d-]+$/.test(date) ? date : dateAt(place, new Date(date));
}

/**
 * Whether the time is within the offer's hours on one of the weekdays `days`. Hours after midnight belong to the day
 * before.
 */
export function isWithinHours(offer: SpecialOffer, at: Date, days = everyDay): boolean {
  const clock = wallClock(offer.entity, at);
  return [-1, 0].some((offset) => {
    const day = clock.startOf('day').add(offset, 'day');
    const { start, end } = hoursOn(day, offer);
    return days.includes(day.day()) && start.isBefore(clock) && end.isAfter(clock);
  });
}

function nextDay(offer: SpecialOffer, at: Date): string {
  const days = offerDays(offer.daysAvailable);
  const clock = wallClock(offer.entity, at);
  const next = [...everyDay, 7]
    .map((offset) => clock.startOf('day').add(offset, 'day'))
    .find((day) => days.includes(day.day()) && !hoursOn(day, offer).start.isBefore(clock));
  return translate(next ? `OFFERS.AVAILABILITY.DAYS.${next.day()}` : 'DATES.various');
}

/**
 * When the offer's hours start and end on a day. Neither of the two moments belongs to the hours. Without an end time,
 * the hours last until midnight.
 */
export function hoursOn(day: dayjs.Dayjs, offer: SpecialOffer) {
  const start = offer.startTime ? timeOn(day, offer.startTime) : day.subtract(1, 'ms');
  const end = timeOn(day, offer.endTime || '00:00');
  // An end time at or before the start time is on the next day.
  return { start, end: end.isAfter(start) && end.isAfter(day) ? end : end.add(1, 'day') };
}

function timeOn(day: dayjs.Dayjs, time: string): dayjs.Dayjs {
  const [hours, minutes] = time.split(':').map(Number);
  return day.hour(hours).minute(minutes);
}

function hoursText({ startTime, endTime }: SpecialOffer): string | null {
  if (startTime) return endTime ? `${startTime}-${endTime}` : startTime;
  return endTime ? translate('ENTITY.HOURS.until', { time: endTime }) : null;
}
