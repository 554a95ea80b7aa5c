/*
 * Checks the text of `eventState` for repeating events, both for a user who goes and for one who
 * doesn't. The cases vary one weekly event by its recorded dates and its weekdays, under a fixed
 * clock.
 */
import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { whenIs } from 'app/shared/event-dates/when-is';
import { eventState } from './event-state';

// 20 May 2026 is a Wednesday, so the next Friday is 22 May.
beforeEach(() => vi.useFakeTimers({ now: new Date('2026-05-20T12:00'), toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

const onFriday = (hour: string) => ({ items: [{ startDate: `2026-05-22T${hour}` }], nextToken: null });
const weekly: AnyEvent = { type: EventType.REPEAT, daysOfWeek: [5], startTime: '20:00' };
/**
 * With -1 in place of a weekday, the next date comes from `occurences`, and `eventState` names it
 * even if it begins at the usual time.
 */
const nowAndThen: AnyEvent = { ...weekly, daysOfWeek: [-1] };

// The usual start is 20:00. A recorded start at 17:00 therefore adds "5:00pm" to the text, while
// one at 20:00 adds no time.
it.each([
  { what: 'a weekly event', event: weekly, goes: "You're going on Friday 22 May" },
  {
    what: 'a weekly event with a recorded date',
    event: { ...weekly, occurences: onFriday('20:00') },
    goes: "You're going on Friday 22 May",
  },
  {
    what: 'a weekly event at an earlier time',
    event: { ...weekly, occurences: onFriday('17:00') },
    goes: "You're going on Friday 22 May 5:00pm",
    next: 'Next on Friday 22 May 5:00pm',
  },
  {
    what: 'an event on various dates',
    event: { ...nowAndThen, occurences: onFriday('20:00') },
    goes: "You're going on Friday 22 May",
    next: 'Next on Friday 22 May',
  },
  {
    what: 'various dates, at a later time',
    event: { ...nowAndThen, occurences: onFriday('22:00') },
    goes: "You're going on Friday 22 May 10:00pm",
    next: 'Next on Friday 22 May 10:00pm',
  },
])('names the next date, with its time only if that is unusual: $what', ({ event, goes, next }) => {
  expect(eventState(event, true)?.text).toBe(goes);
  // Rows without `next` expect no line at all: `eventState` returns null, which `?.text` turns
  // into undefined.
  expect(eventState(event, false)?.text).toBe(next);
});

// 29 May is the second Friday after the fixed date. Without the link, the text would name 22 May.
it('names the date in a link, even if there are earlier ones', () => {
  const linked = whenIs(weekly, { day: '2026-05-29' });
  expect(eventState(weekly, false, linked)?.text).toBe('Friday 29 May');
  expect(eventState(weekly, true, linked)?.text).toBe("You're going on Friday 29 May");
});
