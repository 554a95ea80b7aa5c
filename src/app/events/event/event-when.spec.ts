/*
 * Checks the text that `eventWhen` writes for single and repeating events, with and without an
 * end. The rows vary two base events.
 */
import { EventType, RepeatFrequency } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { eventWhen } from './event-when';

const dated: AnyEvent = { type: EventType.DEFAULT, startDate: '2026-03-05T20:00' };
const weekly: AnyEvent = { type: EventType.REPEAT, daysOfWeek: [1, 3], startTime: '20:00', endTime: '22:30' };
/**
 * A monthly rule drops the weekdays from the text: only the hours are expected, although
 * `daysOfWeek` still holds 1 and 3.
 */
const everyMonth = [{ typeOfRepeat: RepeatFrequency.MONTHLY }];

it.each([
  ['an event', '5th Mar 8:00pm - 11:30pm', { ...dated, endDate: '2026-03-05T23:30' }],
  ['an event without an end', '5th Mar 8:00pm', dated],
  ['a weekly event', 'Mon, Wed · 8:00pm - 10:30pm', weekly],
  ['a weekly event without an end', 'Mon, Wed · 8:00pm', { ...weekly, endTime: null }],
  ['a monthly event', '8:00pm - 10:30pm', { ...weekly, occurencesRules: everyMonth }],
])('writes the date of %s as "%s"', (_, text, event) => {
  expect(eventWhen(event)).toBe(text);
});
