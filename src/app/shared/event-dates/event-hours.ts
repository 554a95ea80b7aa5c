import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule, RepeatEvent } from 'app/api/models/event';
import { dayjs } from 'app/core/utils/helpers/dates';

/** Clock texts such as "19:30"; an end at or before the start is on the next day. */
export interface EventHours {
  startTime: string;
  endTime?: string | null;
}

const all = [0, 1, 2, 3, 4, 5, 6];
/** The codes that stand for groups of weekdays; 0 is Sunday. */
const groups: Record<number, number[]> = { '-1': [], 7: all, 8: [1, 2, 3, 4, 5], 9: [5, 6, 0] };

/** The hours of a repeating event on a date: by its rules where they name the weekday, else its usual ones. */
export function hoursOn(event: RepeatEvent, date: string): EventHours[] {
  const weekday = dayjs(date).day();
  const rules = event.occurencesRules?.filter((rule) => isOn(rule, weekday)) ?? [];
  if (rules.length) return rules.flatMap((rule) => hoursOf({ ...event, ...known(rule) }));
  return weekdays(event.daysOfWeek ?? [8]).includes(weekday) ? hoursOf(event) : [];
}

function isOn({ typeOfRepeat, daysOfWeek }: OccurenceRule, weekday: number): boolean {
  if (typeOfRepeat === RepeatFrequency.DAILY) return true;
  return typeOfRepeat === RepeatFrequency.WEEKLY && !!daysOfWeek?.length && weekdays(daysOfWeek).includes(weekday);
}

/** No code at all stands for every day. */
const weekdays = (codes: number[]) => (codes.length ? codes.flatMap((code) => groups[code] ?? code) : all);

const hoursOf = ({ startTime, endTime }: RepeatEvent): EventHours[] => (startTime ? [{ startTime, endTime }] : []);

/** A rule that names no start takes place at the usual hours. */
const known = ({ startTime, endTime }: OccurenceRule) => startTime && { startTime, endTime };
