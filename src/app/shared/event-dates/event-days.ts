import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule, RepeatEvent } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import { timeSpan, timeString } from './clock-text';
import { regularRules } from './event-hours';

/** The days of a repeating event: by its rules where it has some, else by its weekdays. */
export function eventDays({ occurencesRules, daysOfWeek }: RepeatEvent, short = false): string {
  return occurencesRules?.length ? occurenceRulesToDays(occurencesRules) : dayNames(daysOfWeek, short);
}

/** "Fri, Sat · 8:00pm - 10:00pm", or "Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm" when the hours aren't the same. */
export function daysAndHours(event: RepeatEvent): string {
  const hoursOf = ({ startTime, endTime }: OccurenceRule) => timeSpan(startTime, endTime);
  return hoursByDay(event, hoursOf) ?? [eventDays(event, true), hoursOf(usualHours(event))].filter(Boolean).join(' · ');
}

/** "Fri 8:00pm · Sun 3:00pm"; null when the event always begins at the same hour. */
export const startsByDay = (event: RepeatEvent): string | null =>
  hoursByDay(event, ({ startTime }) => timeString(startTime));

/** The hours of an event that always has the same. */
export const usualHours = (event: RepeatEvent): OccurenceRule => regularRules(event)[0] ?? event;

function hoursByDay(event: RepeatEvent, hoursOf: (rule: OccurenceRule) => string): string | null {
  const rules = regularRules(event);
  if (new Set(rules.map(hoursOf)).size < 2) return null;
  return rules.map((rule) => `${dayNames(rule.daysOfWeek, true)} ${hoursOf(rule)}`).join(' · ');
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
