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
  /** The event no longer takes place on the chosen day. */
  hasChanged?: boolean;
}

export type RecordedDate = When & Required<Pick<When, 'occurence'>>;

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

/** When an event is on: on the chosen date, or else on the next one. Null when there is none any more. */
export function whenIs(event: AnyEvent, chosen: ChosenDate = {}): When | null {
  const place = placeOf(event);
  if (event.type !== EventType.REPEAT) {
    const start = momentOf(event.startDate) ?? momentOf(event.dateTime) ?? momentOf(chosen.start);
    return onMoments(place, start, event.endDate);
  }
  const dates = recordedDates(event);
  const isChosen = chosen.start || chosen.day;
  return isChosen ? chosenDate(event, place, dates, chosen) : getNextRepeatEventDate(event, place, dates);
}

/** The dates of a repeating event that have records of their own, in their order: tickets are sold for these. */
export function recordedDates(event: AnyEvent): RecordedDate[] {
  const place = placeOf(event);
  const dates = (event.occurences?.items ?? []).flatMap((occurence) => ofOccurence(place, occurence) ?? []);
  return dates.sort((one, other) => one.start.getTime() - other.start.getTime());
}

/** The event's own place, or that of its venue. */
export function placeOf({ isOnlineEvent, location, entity }: AnyEvent): Place | null {
  const known = [location, entity?.location].find((point) => point?.lat && point.lon);
  return known && !isOnlineEvent ? { location: known } : null;
}

/** Whether an event is over. Where nobody has told its end, it counts until the next morning, and for three hours at least. */
export function isGone({ place, start, end }: When): boolean {
  if (end) return end <= now();
  return start <= now() && dayOf(start.getTime() + 3 * hour, place) < dayOf(now(), place);
}

/** The first date that isn't over, be it one of last night. */
function getNextRepeatEventDate(event: AnyEvent, place: Place | null, dates: When[]): When | null {
  const today = dateAt(place, now());
  // From last night until the evening in a week, which may have been moved past its midnight.
  const days = Array.from({ length: 10 }, (_, index) => addDays(today, index - 1));
  const weekly = weeklyShows(event, place, days);
  const replaced = dates.filter(({ day }) => days.includes(day)).flatMap((date) => replacedBy(date, weekly));
  const left = weekly.filter((show) => !replaced.includes(show));
  const inOrder = [...dates, ...left].sort((one, other) => one.start.getTime() - other.start.getTime());
  return inOrder.find((date) => !isGone(date)) ?? null;
}

/**
 * The weekly shows for which a record holds, since it tells what is special about them: all of its day or, when it was
 * moved past midnight, one of the evening before.
 */
function replacedBy({ place, day, start }: When, weekly: When[]): When[] {
  const ofDay = weekly.filter((show) => show.day === day);
  const evening = dayOf(start, place);
  if (evening === day) return ofDay;
  const distance = (show: When) => Math.abs(show.start.getTime() - start.getTime());
  const [nearest] = weekly
    .filter((show) => [evening, day].includes(show.day) && dayOf(show.start, place) === evening)
    .sort((one, other) => distance(one) - distance(other));
  return nearest?.day === evening ? [nearest] : ofDay;
}

/** The record of the chosen date, or the hours that hold on its day now. */
function chosenDate(event: AnyEvent, place: Place | null, dates: RecordedDate[], chosen: ChosenDate): When | null {
  const { occurenceId, start } = chosen;
  const known =
    dates.find(({ occurence }) => occurenceId && occurence.id === occurenceId) ??
    dates.find((date) => start && date.start.getTime() === new Date(start).getTime());
  if (known) return known;

  const day = chosen.day ?? dateAt(place, new Date(start!));
  const around = [-1, 0, 1].map((days) => addDays(day, days));
  const weekly = weeklyShows(event, place, around);
  const ofDay = weekly.filter((show) => show.day === day);
  const clock = (moment: Moment) => wallClock(place, new Date(moment)).format('HH:mm');
  const show = ofDay.find((other) => start && clock(other.start) === clock(start)) ?? ofDay[0];
  // Since the date was chosen, it may have got a record.
  const isForShow = (date: When) => (show ? replacedBy(date, weekly).includes(show) : date.day === day);
  const records =
    occurenceId || !chosen.day ? [] : dates.filter((date) => around.includes(date.day) && isForShow(date));
  return (records.length === 1 ? records[0] : show) ?? dateAsChosen(event, place, day, start);
}

/** The chosen date as it was stored: the event has nothing on its day. */
function dateAsChosen(event: AnyEvent, place: Place | null, day: string, start?: Moment | null): When | null {
  if (!start) return null;
  const when = { place, day, start: new Date(start), end: null };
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

function ofOccurence(place: Place | null, occurence: Occurence): RecordedDate | null {
  const when = onMoments(place, occurence.startDate, occurence.endDate);
  if (!when) return null;
  const { start, end } = when;
  return { ...when, end: end && end <= start ? new Date(end.getTime() + oneDay) : end, occurence };
}

const weeklyShows = (event: AnyEvent, place: Place | null, days: string[]): When[] =>
  days.flatMap((day) => hoursOn(event, day).map((hours) => atHours(place, day, hours)));

const addDays = (day: string, days: number) => dayjs(day).add(days, 'day').format('YYYY-MM-DD');

function atHours(place: Place | null, day: string, { startTime, endTime }: EventHours): When {
  const [from, to] = [startTime, endTime || startTime].map(minutesOf);
  const end = endTime ? momentAt(place, day, to > from ? to : to + 24 * 60) : null;
  return { place, day, start: momentAt(place, day, from), end };
}

function minutesOf(time: string): number {
  const [hours, minutes = 0] = time.split(':').map(Number);
  return hours * 60 + minutes;
}
