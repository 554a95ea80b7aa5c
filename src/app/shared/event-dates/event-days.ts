import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule, RepeatEvent } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import { timeSpan } from './clock-text';

/** The days of a repeating event: by its rules where it has some, else by its weekdays. */
export function eventDays({ occurencesRules, daysOfWeek }: RepeatEvent, short = false): string {
  return occurencesRules?.length ? occurenceRulesToDays(occurencesRules) : dayNames(daysOfWeek, short);
}

/** "Fri, Sat · 8:00pm - 10:00pm", or "Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm" when the hours aren't the same. */
export function daysAndHours(event: RepeatEvent): string {
  const weekly = event.occurencesRules?.filter(({ typeOfRepeat }) => typeOfRepeat === RepeatFrequency.WEEKLY) ?? [];
  const hoursOf = ({ startTime, endTime }: OccurenceRule) =>
    startTime ? timeSpan(startTime, endTime) : timeSpan(event.startTime, event.endTime);
  const [hours = hoursOf(event), ...others] = new Set(weekly.map(hoursOf));
  if (others.length) return weekly.map((rule) => `${dayNames(rule.daysOfWeek, true)} ${hoursOf(rule)}`).join(' · ');
  return [eventDays(event, true), hours].filter(Boolean).join(' · ');
}

/** The last rule that has a name of its own wins over weekdays. Monthly rules name no day. */
function occurenceRulesToDays(rules: OccurenceRule[]): string {
  const labels: Partial<Record<RepeatFrequency, string>> = {
    DAILY: 'DATES.everyday',
    CUSTOM: 'EVENTS.variousDates',
  };
  const label = rules.map(({ typeOfRepeat }) => typeOfRepeat && labels[typeOfRepeat]).findLast(Boolean);
  const days = rules.flatMap(({ typeOfRepeat, daysOfWeek }) =>
    typeOfRepeat === RepeatFrequency.WEEKLY ? (daysOfWeek ?? []) : [],
  );
  if (label) return translate(label);
  return days.length ? dayNames(days) : '';
}
