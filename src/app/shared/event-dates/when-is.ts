import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt, dayOf, momentAt, wallClock } from 'app/core/utils/helpers/place-clock';
import { type EventHours, hoursOn } from './event-hours';

/** When an event takes place. Dates in text form are in the venue's time zone. */
export interface When {
  /**
   * The place whose time zone applies. Null for an online event or an unknown place: then the phone's time zone
   * applies.
   */
  place: Place | null;
  /** The date in the venue's time zone: "2026-05-22". */
  day: string;
  start: Date;
  /** Null if the end is unknown. */
  end: Date | null;
  /** The record of this date, if a repeating event has one for it. */
  occurence?: Occurence;
  /** The regular date that `occurence` replaces. It isn't `day` if an evening was moved past midnight. */
  insteadOf?: string;
  /** Whether the event no longer takes place on the chosen day. */
  hasChanged?: boolean;
}

export type RecordedDate = When & Required<Pick<When, 'occurence' | 'insteadOf'>>;

type Moment = Date | string | number;

/** The date of a repeating event that a user has chosen, as far as it was saved. */
export interface ChosenDate {
  occurenceId?: string | null;
  /** The start of that date, as it was when the user chose it. */
  start?: Moment | null;
  /** The date in the venue's time zone: "2026-05-22". */
  day?: string | null;
}

const hour = 60 * 60 * 1000;
const oneDay = 24 * hour;
const noon = 12 * 60;

/** Returns when an event takes place: on the chosen date, or else on its next date. Null if there is none. */
export function whenIs(event: AnyEvent, chosen: ChosenDate = {}): When | null {
  const place = placeOf(event);
  if (event.type !== EventType.REPEAT) {
    const start = momentOf(event.startDate) ?? momentOf(event.dateTime) ?? momentOf(chosen.start);
    return onMoments(place, start, event.endDate);
  }
  const dates = recordedDates(event);
  if (!chosen.start && !chosen.day) return getNextRepeatEventDate(event, place, dates);
  return dateOfRecord(dates, chosen) ?? weeklyDate(event, place, chosen);
}

/**
 * Returns the dates of a repeating event that have their own records, sorted by start. Tickets are sold for these
 * dates.
 */
export function recordedDates(event: AnyEvent): RecordedDate[] {
  const place = placeOf(event);
  const dates = (event.occurences?.items ?? []).flatMap((occurence) => ofOccurence(event, place, occurence) ?? []);
  return dates.sort((one, other) => one.start.getTime() - other.start.getTime());
}

/** Returns the event's own location, or else that of its venue. Null if it is unknown or the event is online. */
export function placeOf({ isOnlineEvent, location, entity }: AnyEvent): Place | null {
  const known = [location, entity?.location].find((point) => point?.lat && point.lon);
  return known && !isOnlineEvent ? { location: known } : null;
}

/**
 * Whether an event is over. An event without an end counts as over the next morning, but lasts at least three hours.
 */
export function isGone(when: When): boolean {
  const { place, day, start, end } = when;
  if (end) return end <= now();
  return (isWholeDay(when) ? day : dayOf(start.getTime() + 3 * hour, place)) < dayOf(now(), place);
}

/**
 * Whether an event has a date but no hours: its record then begins at midnight. If it also ends within twelve hours,
 * midnight is a real start, as for a party.
 */
export function isWholeDay({ place, start, end }: When): boolean {
  const isShort = !!end && end.getTime() - start.getTime() < 12 * hour;
  return !isShort && wallClock(place, start).format('HH:mm') === '00:00';
}

/** Returns the next date, or the current one, which may have begun last night. Null if there is none. */
function getNextRepeatEventDate(event: AnyEvent, place: Place | null, dates: RecordedDate[]): When | null {
  const yesterday = dayjs(dateAt(place, now())).subtract(1, 'day');
  const weekly = Array.from({ length: 9 }, (_, days) => yesterday.add(days, 'day').format('YYYY-MM-DD'))
    // If a day has its own record, that record replaces the regular hours.
    .filter((date) => !dates.some(({ insteadOf }) => insteadOf === date))
    .flatMap((date) => hoursOn(event, date).map((hours) => atHours(place, date, hours)));
  const inOrder = [...dates, ...weekly].sort((one, other) => one.start.getTime() - other.start.getTime());
  return inOrder.find((date) => !isGone(date)) ?? null;
}

/** Finds the record of the chosen date by its id, or else by its start, or else if it is the only one on that day. */
function dateOfRecord(dates: RecordedDate[], { occurenceId, start, day }: ChosenDate): When | undefined {
  const moment = start ? new Date(start).getTime() : NaN;
  const ofDay = occurenceId ? [] : dates.filter(({ insteadOf }) => insteadOf === day);
  return (
    dates.find(({ occurence }) => occurenceId && occurence.id === occurenceId) ??
    dates.find((date) => date.start.getTime() === moment) ??
    (ofDay.length === 1 ? ofDay[0] : undefined)
  );
}

/** Returns the chosen day with the hours that the event now has on it. */
function weeklyDate(event: AnyEvent, place: Place | null, { start, day }: ChosenDate): When | null {
  const stored = start ? new Date(start) : null;
  const date = day ?? dateAt(place, stored!);
  const begun = stored && wallClock(place, stored).format('HH:mm');
  const hours = hoursOn(event, date);
  const known = hours.find(({ startTime }) => startTime === begun) ?? hours[0];
  if (known) return atHours(place, date, known);
  if (!stored) return null;
  const when = { place, day: date, start: stored, end: null };
  // A saved event may lack its weekdays, and the record of a past date may have been deleted. Neither means that the
  // event has changed.
  const isKnown = !!event.daysOfWeek && (!event.daysOfWeek.includes(-1) || !!event.occurences);
  return isKnown && !isGone(when) ? { ...when, hasChanged: true } : when;
}

function onMoments(place: Place | null, startDate?: Moment | null, endDate?: string | null): When | null {
  const start = momentOf(startDate);
  return start && { place, day: dateAt(place, start), start, end: momentOf(endDate) };
}

/** Returns null for a missing or invalid date. */
function momentOf(date?: Moment | null): Date | null {
  const moment = new Date(date || NaN);
  return isNaN(moment.getTime()) ? null : moment;
}

function ofOccurence(event: AnyEvent, place: Place | null, occurence: Occurence): RecordedDate | null {
  const [start, end] = [occurence.startDate, occurence.endDate].map(momentOf);
  if (!start) return null;
  const clock = wallClock(place, start);
  const day = clock.format('YYYY-MM-DD');
  const insteadOf = clock.hour() < 6 ? usualDay(event, day) : day;
  return { place, day, start, end: end && end <= start ? new Date(end.getTime() + oneDay) : end, occurence, insteadOf };
}

/**
 * Returns the regular date of a record that begins before 6:00: the evening before if the event takes place then,
 * otherwise the same day.
 */
function usualDay(event: AnyEvent, day: string): string {
  const evening = dayjs(day).subtract(1, 'day').format('YYYY-MM-DD');
  return hoursOn(event, evening).some(({ startTime }) => minutesOf(startTime) >= noon) ? evening : day;
}

function atHours(place: Place | null, day: string, { startTime, endTime }: EventHours): When {
  const [from, to] = [startTime, endTime || startTime].map(minutesOf);
  const end = endTime ? momentAt(place, day, to > from ? to : to + 24 * 60) : null;
  return { place, day, start: momentAt(place, day, from), end };
}

function minutesOf(time: string): number {
  const [hours, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
}
