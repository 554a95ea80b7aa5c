import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence, RepeatEvent } from 'app/api/models/event';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';

export interface EventDate {
  start: Date;
  /** Missing for a dated event whose end isn't known. */
  end?: Date | null;
}

const all = [0, 1, 2, 3, 4, 5, 6];
/** The codes that stand for groups of weekdays; 0 is Sunday. */
const groups: Record<number, number[]> = { '-1': [], 7: all, 8: [1, 2, 3, 4, 5], 9: [5, 6, 0] };

/** When an event takes place; a repeating one, when it does so next. Null when there is no date any more. */
export function eventDate(event: AnyEvent): EventDate | null {
  if (event.type === EventType.REPEAT) return getNextRepeatEventDate(event);
  const { startDate, endDate } = event;
  return startDate ? { start: new Date(startDate), end: endDate ? new Date(endDate) : null } : null;
}

/** The first date that isn't over, be it one of last night. An event on various dates has a list of them. */
export function getNextRepeatEventDate(event: RepeatEvent): Required<EventDate> | null {
  const codes = event.daysOfWeek ?? [8];
  const weekdays = codes.length ? codes.flatMap((code) => groups[code] ?? code) : all;
  const dates = weekdays.length ? nextWeek(event, weekdays) : listed(event.occurences?.items ?? []);
  const time = now();
  return dates.find(({ end }) => end! > time) ?? null;
}

/** A date without an end is never over. */
export function isOver(date: EventDate | null): boolean {
  return !!date?.end && date.end <= now();
}

/** Whether lists of what is still to come leave a date out. One without an end counts until the next morning. */
export function isGone({ start, end }: EventDate): boolean {
  return end ? end <= now() : dayjs(start).isBefore(dayOf(now()));
}

/** The beginning of the day that a moment belongs to: the night counts as part of the day before. */
export function dayOf(moment: Date | string): dayjs.Dayjs {
  return dayjs(moment).subtract(6, 'hours').startOf('day');
}

/** The dates from yesterday until this weekday of the next week. */
function nextWeek({ startTime, endTime }: RepeatEvent, weekdays: number[]): Required<EventDate>[] {
  if (!startTime) return [];
  const today = dayjs().startOf('day');
  return [-1, ...all, 7]
    .map((days) => today.add(days, 'day'))
    .filter((day) => weekdays.includes(day.day()))
    .map((day) => fromStart(at(day, startTime), endTime));
}

/** An end that isn't after the start belongs to the following day. */
export function fromStart(start: dayjs.Dayjs, endTime?: string | null): Required<EventDate> {
  const end = at(start, endTime || '24:00');
  return { start: start.toDate(), end: (end.isAfter(start) ? end : at(start.add(1, 'day'), endTime!)).toDate() };
}

function listed(occurences: Occurence[]): Required<EventDate>[] {
  return occurences
    .flatMap(({ startDate, endDate }) =>
      startDate ? { start: new Date(startDate), end: new Date(endDate || startDate) } : [],
    )
    .sort((one, other) => one.start.getTime() - other.start.getTime());
}

function at(day: dayjs.Dayjs, time: string): dayjs.Dayjs {
  const [hour, minute = 0] = time.split(':').map(Number);
  return day.hour(hour).minute(minute);
}
