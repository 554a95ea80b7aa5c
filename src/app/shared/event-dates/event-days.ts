import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule, RepeatEvent } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import { timeSpan, timeString } from './clock-text';
import { regularRules } from './event-hours';

/** Names the days of a repeating event: from its recurrence rules if it has any, otherwise from its weekdays. */
export function eventDays({ occurencesRules, daysOfWeek }: RepeatEvent, short = false): string {
  return occurencesRules?.length ? occurenceRulesToDays(occurencesRules) : dayNames(daysOfWeek, short);
}

/** Returns "Fri, Sat · 8:00pm - 10:00pm", or "Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm" if the hours differ. */
export function daysAndHours(event: RepeatEvent): string {
  const hoursOf = ({ startTime, endTime }: OccurenceRule) => timeSpan(startTime, endTime);
  return hoursByDay(event, hoursOf) ?? [eventDays(event, true), hoursOf(usualHours(event))].filter(Boolean).join(' · ');
}

/** Returns "Fri 8:00pm · Sun 3:00pm", or null if the event always begins at the same time. */
export const startsByDay = (event: RepeatEvent): string | null =>
  hoursByDay(event, ({ startTime }) => timeString(startTime));

/** Returns the event's usual start and end: from its first weekly or daily rule, or else from the event itself. */
export const usualHours = (event: RepeatEvent): OccurenceRule => regularRules(event)[0] ?? event;

function hoursByDay(event: RepeatEvent, hoursOf: (rule: OccurenceRule) => string): string | null {
  const rules = regularRules(event);
  if (new Set(rules.map(hoursOf)).size < 2) return null;
  return rules.map((rule) => `${dayNames(rule.daysOfWeek, true)} ${hoursOf(rule)}`).join(' · ');
}

/**
 * Returns "Every day" if the event has a daily rule, or "Various dates" if it has a custom rule; of several such
 * rules, the last one counts. Otherwise, returns the days of the weekly rules: "Friday, Saturday".
 */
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
