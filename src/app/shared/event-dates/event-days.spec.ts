/*
 * Checks the texts that describe when a repeating event takes place. Recurrence rules decide the
 * days and hours where there are any; otherwise the event's own weekdays and hours do.
 */
import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule } from 'app/api/models/event';
import { daysAndHours, eventDays, startsByDay } from './event-days';

const { DAILY, CUSTOM, WEEKLY, MONTHLY } = RepeatFrequency;
const rule = (typeOfRepeat: RepeatFrequency, ...daysOfWeek: number[]) => ({ typeOfRepeat, daysOfWeek });

// A monthly rule gives an empty text, not the event's weekdays: those count only if the list of
// rules is empty.
it.each([
  ['two weekly rules', [rule(WEEKLY, 5), rule(WEEKLY, 6)], 'Friday, Saturday'],
  ['a weekly and a daily rule', [rule(WEEKLY, 5), rule(DAILY)], 'Every day'],
  ['a daily rule and one for various dates', [rule(DAILY), rule(CUSTOM)], 'Various dates'],
  ['a monthly rule', [rule(MONTHLY)], ''],
  ['no rules', [], 'Monday, Wednesday'],
])('names the days of an event with %s', (_, occurencesRules, days) => {
  expect(eventDays({ occurencesRules, daysOfWeek: [1, 3] })).toBe(days);
});

const usual = { daysOfWeek: [5, 0], startTime: '20:00', endTime: '22:00' };
const matinee = { ...rule(WEEKLY, 0), startTime: '15:00', endTime: '17:00' };

// `rule(WEEKLY, 5)` has no start time, so it takes 20:00 to 22:00 from `usual`. The daily rule has
// its own start and therefore doesn't take over the usual end. With the Sunday rule alone there is
// just one set of hours, so `startsByDay` returns null.
it.each<[what: string, rules: OccurenceRule[], hours: string, starts: string | null]>([
  ['no rules', [], 'Fri, Sun · 8:00pm - 10:00pm', null],
  [
    'other hours on Sundays',
    [rule(WEEKLY, 5), matinee],
    'Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm',
    'Fri 8:00pm · Sun 3:00pm',
  ],
  ['a rule for Sundays only', [matinee], 'Sunday · 3:00pm - 5:00pm', null],
  [
    'a daily rule and other hours on Sundays',
    [{ ...rule(DAILY), startTime: '18:00' }, matinee],
    'Every day 6:00pm · Sun 3:00pm - 5:00pm',
    'Every day 6:00pm · Sun 3:00pm',
  ],
])('writes the days and hours of an event with %s', (_, occurencesRules, hours, starts) => {
  expect(daysAndHours({ ...usual, occurencesRules })).toBe(hours);
  expect(startsByDay({ ...usual, occurencesRules })).toBe(starts);
});
