import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule, RepeatEvent } from 'app/api/models/event';
import { dayjs } from 'app/core/utils/helpers/dates';

/** Times such as "19:30". An end at or before the start is on the next day. */
export interface EventHours {
  startTime: string;
  endTime?: string | null;
}

const all = [0, 1, 2, 3, 4, 5, 6];
const everyDay = 7;
/**
 * Codes for groups of weekdays: -1 is none, 7 is every day, 8 is Monday to Friday, 9 is Friday to Sunday. Single days
 * are 0 (Sunday) to 6.
 */
const groups: Record<number, number[]> = { '-1': [], [everyDay]: all, 8: [1, 2, 3, 4, 5], 9: [5, 6, 0] };

/**
 * Returns the hours of a repeating event on a date: from the recurrence rules for that weekday, or else the event's
 * usual hours. Empty if the event doesn't take place on that date.
 */
export function hoursOn(event: RepeatEvent, date: string): EventHours[] {
  const weekday = dayjs(date).day();
  const isThen = ({ daysOfWeek }: OccurenceRule) => !!daysOfWeek?.length && weekdays(daysOfWeek).includes(weekday);
  const rules = regularRules(event).filter(isThen);
  if (rules.length) return rules.flatMap(hoursOf);
  return weekdays(event.daysOfWeek ?? [8]).includes(weekday) ? hoursOf(event) : [];
}

/** Returns the weekly and daily recurrence rules. A rule without a start time gets the event's usual hours. */
export function regularRules({ occurencesRules, startTime, endTime }: RepeatEvent): OccurenceRule[] {
  return (occurencesRules ?? [])
    .filter(({ typeOfRepeat }) => typeOfRepeat === RepeatFrequency.WEEKLY || typeOfRepeat === RepeatFrequency.DAILY)
    .map((rule) => ({
      ...rule,
      ...(rule.typeOfRepeat === RepeatFrequency.DAILY && { daysOfWeek: [everyDay] }),
      ...(!rule.startTime && { startTime, endTime }),
    }));
}

/** Converts codes to weekdays from 0 to 6. An empty list of codes means every day. */
const weekdays = (codes: number[]) => (codes.length ? codes.flatMap((code) => groups[code] ?? code) : all);

const hoursOf = ({ startTime, endTime }: OccurenceRule): EventHours[] => (startTime ? [{ startTime, endTime }] : []);
