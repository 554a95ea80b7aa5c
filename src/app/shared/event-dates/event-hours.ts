import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule, RepeatEvent } from 'app/api/models/event';
import { dayjs } from 'app/core/utils/helpers/dates';

/** Clock texts such as "19:30"; an end at or before the start is on the next day. */
export interface EventHours {
  startTime: string;
  endTime?: string | null;
}

const all = [0, 1, 2, 3, 4, 5, 6];
const everyDay = 7;
/** The codes that stand for groups of weekdays; 0 is Sunday. */
const groups: Record<number, number[]> = { '-1': [], [everyDay]: all, 8: [1, 2, 3, 4, 5], 9: [5, 6, 0] };

/** The hours of a repeating event on a date: by its rules where they name the weekday, else its usual ones. */
export function hoursOn(event: RepeatEvent, date: string): EventHours[] {
  const weekday = dayjs(date).day();
  const isThen = ({ daysOfWeek }: OccurenceRule) => !!daysOfWeek?.length && weekdays(daysOfWeek).includes(weekday);
  const rules = regularRules(event).filter(isThen);
  if (rules.length) return rules.flatMap(hoursOf);
  return weekdays(event.daysOfWeek ?? [8]).includes(weekday) ? hoursOf(event) : [];
}

/** The rules that name weekdays. One without a start takes place at the usual hours. */
export function regularRules({ occurencesRules, startTime, endTime }: RepeatEvent): OccurenceRule[] {
  return (occurencesRules ?? [])
    .filter(({ typeOfRepeat }) => typeOfRepeat === RepeatFrequency.WEEKLY || typeOfRepeat === RepeatFrequency.DAILY)
    .map((rule) => ({
      ...rule,
      ...(rule.typeOfRepeat === RepeatFrequency.DAILY && { daysOfWeek: [everyDay] }),
      ...(!rule.startTime && { startTime, endTime }),
    }));
}

/** No code at all stands for every day. */
const weekdays = (codes: number[]) => (codes.length ? codes.flatMap((code) => groups[code] ?? code) : all);

const hoursOf = ({ startTime, endTime }: OccurenceRule): EventHours[] => (startTime ? [{ startTime, endTime }] : []);
