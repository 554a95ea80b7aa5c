/*
 * Checks how an attendance's stored date combines with the event's current data, both as text and
 * as a calendar entry. Dates are built from local parts, so the expected hours hold in any time
 * zone.
 */
import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { ownEventDate, ownEventWhen } from './own-event-date';

/**
 * Months count from 0, so this is 6 March 2027, 20:00.
 */
const saturday = new Date(2027, 2, 6, 20).getTime();
/**
 * Without arguments the event has no dates, and the attendance's own 20:00 has to serve.
 */
const dated = (startDate?: Date, endDate?: Date) => ({
  type: EventType.DEFAULT,
  startDate: startDate?.toISOString(),
  endDate: endDate?.toISOString(),
});

// A weekly event takes its current hours, 21:00 instead of 20:00, on the chosen day. With day -1,
// a usual 18:00 that differs from the chosen 20:00 is ignored, and so is the end.
it.each<{ of: string; event: AnyEvent; text: string }>([
  {
    of: 'a dated event',
    event: dated(new Date(2027, 2, 6, 19, 30), new Date(2027, 2, 7, 1)),
    text: '6th Mar 7:30pm - 1:00am',
  },
  { of: 'one that does not tell its end', event: dated(new Date(2027, 2, 6, 19, 30)), text: '6th Mar 7:30pm' },
  { of: 'one that the phone knows from the list', event: dated(), text: '6th Mar 8:00pm' },
  {
    of: 'a weekly event, which has been moved to another hour',
    event: { type: EventType.REPEAT, startTime: '21:00', endTime: '02:00' },
    text: 'Saturday 6 March 9:00pm - 2:00am',
  },
  {
    of: 'an event on various dates, at another hour than usual',
    event: { type: EventType.REPEAT, daysOfWeek: [-1], startTime: '18:00', endTime: '19:00' },
    text: 'Saturday 6 March 8:00pm',
  },
  { of: 'a weekly event from the list', event: { type: EventType.REPEAT }, text: 'Saturday 6 March 8:00pm' },
])('the date of $of', ({ event, text }) => {
  // The text contains non-breaking spaces, which would not equal the plain ones above.
  expect(ownEventWhen({ event, eventDate: saturday }).replaceAll('\xa0', ' ')).toBe(text);
});

// An end of 02:00 is earlier than the start of 20:00, so it falls on 7 March.
it('a weekly event stands in the calendar on the date that was chosen, not on the next one', () => {
  const event = { type: EventType.REPEAT, daysOfWeek: [6], startTime: '20:00', endTime: '02:00' };
  expect(ownEventDate({ event, eventDate: saturday })).toEqual({
    start: new Date(saturday),
    end: new Date(2027, 2, 7, 2),
  });
});
