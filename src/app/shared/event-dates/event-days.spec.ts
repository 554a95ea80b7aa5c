import { RepeatFrequency } from 'app/api/enums/app-enums';
import { eventDays } from './event-days';

const { DAILY, CUSTOM, WEEKLY, MONTHLY } = RepeatFrequency;
const rule = (typeOfRepeat: RepeatFrequency, ...daysOfWeek: number[]) => ({ typeOfRepeat, daysOfWeek });

it.each([
  [[rule(WEEKLY, 5), rule(WEEKLY, 6)], 'Friday, Saturday'],
  [[rule(WEEKLY, 5), rule(DAILY)], 'Every day'],
  [[rule(DAILY), rule(CUSTOM)], 'Various dates'],
  [[rule(MONTHLY)], ''],
  [[], 'Monday, Wednesday'],
])('the days of an event with the rules %j', (occurencesRules, days) => {
  expect(eventDays({ occurencesRules, daysOfWeek: [1, 3] })).toBe(days);
});
