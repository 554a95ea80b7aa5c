import { RepeatFrequency } from 'app/api/enums/app-enums';
import type { OccurenceRule } from 'app/api/models/event';
import { daysAndHours, eventDays, startsByDay } from './event-days';

const { DAILY, CUSTOM, WEEKLY, MONTHLY } = RepeatFrequency;
const rule = (typeOfRepeat: RepeatFrequency, ...daysOfWeek: number[]) => ({ typeOfRepeat, daysOfWeek });

it.each([
  [[rule(WEEKLY, 5), rule(WEEKLY, 6)], 'Friday, Saturday'],
  [[rule(WEEKLY, 5), rule(DAILY)], 'Every day'],
  [[rule(DAILY), rule(CUSTOM)], 'Various dates'],
  [[rule(MONTHLY)], ''],
  [[], 'Monday, Wednesday'],
])('names the days of an event with the rules %j', (occurencesRules, days) => {
  expect(eventDays({ occurencesRules, daysOfWeek: [1, 3] })).toBe(days);
});

const usual = { daysOfWeek: [5, 0], startTime: '20:00', endTime: '22:00' };
const matinee = { ...rule(WEEKLY, 0), startTime: '15:00', endTime: '17:00' };

it.each<[rules: OccurenceRule[], hours: string, starts: string | null]>([
  [[], 'Fri, Sun · 8:00pm - 10:00pm', null],
  [[rule(WEEKLY, 5), matinee], 'Fri 8:00pm - 10:00pm · Sun 3:00pm - 5:00pm', 'Fri 8:00pm · Sun 3:00pm'],
  [[matinee], 'Sunday · 3:00pm - 5:00pm', null],
  [
    [{ ...rule(DAILY), startTime: '18:00' }, matinee],
    'Every day 6:00pm · Sun 3:00pm - 5:00pm',
    'Every day 6:00pm · Sun 3:00pm',
  ],
])('for an event with the rules %j, writes the hours %s', (occurencesRules, hours, starts) => {
  expect(daysAndHours({ ...usual, occurencesRules })).toBe(hours);
  expect(startsByDay({ ...usual, occurencesRules })).toBe(starts);
});
