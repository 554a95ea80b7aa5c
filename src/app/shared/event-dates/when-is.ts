import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt, dayOf, momentAt, wallClock } from 'app/core/utils/helpers/place-clock';
import { type EventHours, hoursOn } from './event-hours';

/** When an event takes place; its texts are written by the clock on the wall there. */
export interface When {
  /** Null for an event that may be anywhere: it goes by the phone's clock. */
  place: Place | null;
  /** The date there: "2026-05-22". */
  day: string;
  start: Date;
  /** Null when nobody has told it. */
  end: Date | null;
  /** A date of a repeating event that has a record of its own. */
  occurence?: Occurence;
  /** The usual date of what such a record tells about: an evening may have been moved past midnight. */
  insteadOf?: string;
  /** The event no longer takes place on the chosen day. */
  hasChanged?: boolean;
}

export type RecordedDate = When & Required<Pick<When, 'occurence' | 'insteadOf'>>;

type Moment = Date | string | number;

/** What is known of the date that a user has chosen of a repeating event. */
export interface ChosenDate {
  occurenceId?: string | null;
  /** When it began by what was known then. */
  start?: Moment | null;
  /** The date there. */
  day?: string | null;
}

const hour = 60 * 60 * 1000;
const oneDay = 24 * hour;
const noon = 12 * 60;

/** When an event is on: on the chosen date, or else on the next one. Null when there is none any more. */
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

/** The dates of a repeating event that have records of their own, in their order: tickets are sold for these. */
export function recordedDates(event: AnyEvent): RecordedDate[] {
  const place = placeOf(event);
  const dates = (event.occurences?.items ?? []).flatMap((occurence) => ofOccurence(event, place, occurence) ?? []);
  return dates.sort((one, other) => one.start.getTime() - other.start.getTime());
}

/** The event's own place, or that of its venue. */
export function placeOf({ isOnlineEvent, location, entity }: AnyEvent): Place | null {
  const known = [location, entity?.location].find((point) => point?.lat && point.lon);
  return known && !isOnlineEvent ? { location: known } : null;
}

/** Whether an event is over. Without an end, it counts until the next morning, and for three hours at least. */
export function isGone(when: When): boolean {
  const { place, day, start, end } = when;
  if (end) return end <= now();
  return (isWholeDay(when) ? day : dayOf(start.getTime() + 3 * hour, place)) < dayOf(now(), place);
}

/** Where an event has no hours, its record says midnight. One that ends in the morning is a party. */
export function isWholeDay({ place, start, end }: When): boolean {
  const isShort = !!end && end.getTime() - start.getTime() < 12 * hour;
  return !isShort && wallClock(place, start).format('HH:mm') === '00:00';
}

/** The first date that isn't over, be it one of last night. */
function getNextRepeatEventDate(event: AnyEvent, place: Place | null, dates: RecordedDate[]): When | null {
  const yesterday = dayjs(dateAt(place, now())).subtract(1, 'day');
  const weekly = Array.from({ length: 9 }, (_, days) => yesterday.add(days, 'day').format('YYYY-MM-DD'))
    // Where a day has a record, that tells what is special about it.
    .filter((date) => !dates.some(({ insteadOf }) => insteadOf === date))
    .flatMap((date) => hoursOn(event, date).map((hours) => atHours(place, date, hours)));
  const inOrder = [...dates, ...weekly].sort((one, other) => one.start.getTime() - other.start.getTime());
  return inOrder.find((date) => !isGone(date)) ?? null;
}

/** By its id; else by its start; or else it is the only one on the chosen day. */
function dateOfRecord(dates: RecordedDate[], { occurenceId, start, day }: ChosenDate): When | undefined {
  const moment = start ? new Date(start).getTime() : NaN;
  const ofDay = occurenceId ? [] : dates.filter(({ insteadOf }) => insteadOf === day);
  return (
    dates.find(({ occurence }) => occurenceId && occurence.id === occurenceId) ??
    dates.find((date) => date.start.getTime() === moment) ??
    (ofDay.length === 1 ? ofDay[0] : undefined)
  );
}

/** The chosen day at the hours that hold there now. */
function weeklyDate(event: AnyEvent, place: Place | null, { start, day }: ChosenDate): When | null {
  const stored = start ? new Date(start) : null;
  const date = day ?? dateAt(place, stored!);
  const begun = stored && wallClock(place, stored).format('HH:mm');
  const hours = hoursOn(event, date);
  const known = hours.find(({ startTime }) => startTime === begun) ?? hours[0];
  if (known) return atHours(place, date, known);
  if (!stored) return null;
  const when = { place, day: date, start: stored, end: null };
  // What the phone has kept of an event may lack its days, and the record of a date may go once that is over.
  const isKnown = !!event.daysOfWeek && (!event.daysOfWeek.includes(-1) || !!event.occurences);
  return isKnown && !isGone(when) ? { ...when, hasChanged: true } : when;
}

function onMoments(place: Place | null, startDate?: Moment | null, endDate?: string | null): When | null {
  const start = momentOf(startDate);
  return start && { place, day: dateAt(place, start), start, end: momentOf(endDate) };
}

/** Null for what is no date. */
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

/** What begins in the night stands for the evening before, if the event is on then. */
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
