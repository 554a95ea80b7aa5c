import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt, dayOf, momentAt, wallClock } from 'app/core/utils/helpers/place-clock';
import { type EventHours, hoursOn } from './event-hours';

/** The time of an event, or of one occurrence of a repeating event. */
export interface When {
  /**
   * The location whose time zone applies. Null if the event is online or its location is unknown: then the phone's
   * time zone applies.
   */
  place: Place | null;
  /** The date in the venue's time zone: "2026-05-22". */
  day: string;
  start: Date;
  /** Null if the end is unknown. */
  end: Date | null;
  /** The backend's record of this occurrence. Only some occurrences of repeating events have their own record. */
  occurence?: Occurence;
  /**
   * The date of this occurrence in the event's regular schedule. If an evening event was moved past midnight, this is
   * the day before `day`.
   */
  insteadOf?: string;
  /** Whether the event no longer takes place on the day that the user chose. */
  hasChanged?: boolean;
}

export type RecordedDate = When & Required<Pick<When, 'occurence' | 'insteadOf'>>;

type Moment = Date | string | number;

/** The occurrence of a repeating event that a user has chosen. Saved choices may lack some of these fields. */
export interface ChosenDate {
  occurenceId?: string | null;
  /** The start that the occurrence had when the user chose it. It may have been rescheduled since. */
  start?: Moment | null;
  /** The occurrence's date in the venue's time zone: "2026-05-22". */
  day?: string | null;
}

const hour = 60 * 60 * 1000;
const oneDay = 24 * hour;
const noon = 12 * 60;

/**
 * Returns when an event takes place. For a repeating event, that is the chosen occurrence, or else the next
 * occurrence. Null if the event has no such date.
 */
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
 * Returns the occurrences of a repeating event that have their own records, sorted by start. Tickets are sold for
 * these occurrences.
 */
export function recordedDates(event: AnyEvent): RecordedDate[] {
  const place = placeOf(event);
  const dates = (event.occurences?.items ?? []).flatMap((occurence) => ofOccurence(event, place, occurence) ?? []);
  return dates.sort((one, other) => one.start.getTime() - other.start.getTime());
}

/**
 * Returns the location of the event, or else of its venue. Null if the location is unknown or the event is online.
 */
export function placeOf({ isOnlineEvent, location, entity }: AnyEvent): Place | null {
  const known = [location, entity?.location].find((point) => point?.lat && point.lon);
  return known && !isOnlineEvent ? { location: known } : null;
}

/**
 * Whether an event has ended. If its end is unknown, it counts as ended at 6:00 the next morning, or at 6:00 the same
 * morning if it started between midnight and 3:00.
 */
export function isGone(when: When): boolean {
  const { place, day, start, end } = when;
  if (end) return end <= now();
  return (isWholeDay(when) ? day : dayOf(start.getTime() + 3 * hour, place)) < dayOf(now(), place);
}

/** Whether an event has a date but no time. Such an event is saved with midnight as its start. */
export function isWholeDay({ place, start, end }: When): boolean {
  // Midnight usually means that the time is unknown. But an event that lasts less than twelve hours, such as a party,
  // does start at midnight.
  const isShort = !!end && end.getTime() - start.getTime() < 12 * hour;
  return !isShort && wallClock(place, start).format('HH:mm') === '00:00';
}

/**
 * Returns the first occurrence that hasn't ended. It may have begun last night. Null if no such occurrence is known.
 */
function getNextRepeatEventDate(event: AnyEvent, place: Place | null, dates: RecordedDate[]): When | null {
  const yesterday = dayjs(dateAt(place, now())).subtract(1, 'day');
  const weekly = Array.from({ length: 9 }, (_, days) => yesterday.add(days, 'day').format('YYYY-MM-DD'))
    // Skip a date whose occurrence has its own record: the record replaces the regular hours.
    .filter((date) => !dates.some(({ insteadOf }) => insteadOf === date))
    .flatMap((date) => hoursOn(event, date).map((hours) => atHours(place, date, hours)));
  const inOrder = [...dates, ...weekly].sort((one, other) => one.start.getTime() - other.start.getTime());
  return inOrder.find((date) => !isGone(date)) ?? null;
}

/** Finds the record of the chosen occurrence: by its id, or else by its start, or else by its day. */
function dateOfRecord(dates: RecordedDate[], { occurenceId, start, day }: ChosenDate): When | undefined {
  const moment = start ? new Date(start).getTime() : NaN;
  // Search by day only if the choice was saved without an id. Use the result only if that day has a single record.
  const ofDay = occurenceId ? [] : dates.filter(({ insteadOf }) => insteadOf === day);
  return (
    dates.find(({ occurence }) => occurenceId && occurence.id === occurenceId) ??
    dates.find((date) => date.start.getTime() === moment) ??
    (ofDay.length === 1 ? ofDay[0] : undefined)
  );
}

/**
 * Returns the time of a chosen occurrence that has no record of its own: the chosen day, with the event's current hours
 * for that weekday. If the event no longer takes place on that weekday, returns the start that was saved with the
 * choice.
 */
function weeklyDate(event: AnyEvent, place: Place | null, { start, day }: ChosenDate): When | null {
  const stored = start ? new Date(start) : null;
  const date = day ?? dateAt(place, stored!);
  const begun = stored && wallClock(place, stored).format('HH:mm');
  const hours = hoursOn(event, date);
  const known = hours.find(({ startTime }) => startTime === begun) ?? hours[0];
  if (known) return atHours(place, date, known);
  if (!stored) return null;
  const when = { place, day: date, start: stored, end: null };
  // The event no longer takes place on this day, so report a change. There are two exceptions: the event was saved
  // without its days, or the occurrence is over and its record may have been deleted.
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
 * An occurrence that begins before 6:00 may belong to the evening before. Returns the previous day if the event
 * regularly begins on that weekday after noon, otherwise `day`.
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
