import { EventType, RepeatFrequency } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { eventWhen } from './event-when';

const dated: AnyEvent = { type: EventType.DEFAULT, startDate: '2026-03-05T20:00' };
const weekly: AnyEvent = { type: EventType.REPEAT, daysOfWeek: [1, 3], startTime: '20:00', endTime: '22:30' };
const everyMonth = [{ typeOfRepeat: RepeatFrequency.MONTHLY }];

it.each([
  [{ ...dated, endDate: '2026-03-05T23:30' }, '5th Mar 8:00pm - 11:30pm'],
  [dated, '5th Mar 8:00pm'],
  [weekly, 'Mon, Wed · 8:00pm - 10:30pm'],
  [{ ...weekly, endTime: null }, 'Mon, Wed · 8:00pm'],
  [{ ...weekly, occurencesRules: everyMonth }, '8:00pm - 10:30pm'],
])('writes the date of %o as "%s"', (event, text) => {
  expect(eventWhen(event)).toBe(text);
});
