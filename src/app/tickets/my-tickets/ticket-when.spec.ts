/*
 * Checks which day text the list of tickets shows after an event has been moved, changed or
 * deleted. Each row gives the start stored at the order, the event as it is now and the user's
 * attendance. One ticket at a time goes through `listedTickets`, under a fixed clock and time
 * zone.
 */
import type { RepeatEvent } from 'app/api/models/event';
import type { UserEvent } from 'app/api/models/user-event';
import { listedTickets } from './ticket-when';

const location = { lat: -33.92, lon: 18.42 };
const weekly: RepeatEvent = { id: 'play', type: 'REPEAT', location, daysOfWeek: [5], startTime: '20:00' };
const [friday, lastFriday] = ['2026-05-22T18:00Z', '2026-05-08T18:00Z'];

/**
 * Replaces only the occurrences, so the event keeps the id "play" by which attendance is matched.
 */
const on = (...dates: [id: string, startDate: string][]): RepeatEvent => {
  const items = dates.map(([id, startDate]) => ({ id, startDate }));
  return { ...weekly, occurences: { items, nextToken: null } };
};
/**
 * `ticketWhen` compares `eventDate` with the ticket's start to the millisecond, so this takes the
 * old start, while the occurrence id leads to the new one.
 */
const going = (eventDate: string, repeatEventOccurenceId: string): UserEvent => ({
  id: `ann#${eventDate.slice(0, 10)}-play`,
  repeatEventId: 'play',
  eventDate: Date.parse(eventDate),
  repeatEventOccurenceId,
});

// Today is Wednesday 20 May. At UTC+2, 18:00Z is shown as 8:00pm.
beforeEach(() => {
  vi.stubEnv('TZ', 'Africa/Johannesburg');
  vi.useFakeTimers({ now: new Date('2026-05-20T10:00Z') });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

it.each<{ name: string; bought: string; event: RepeatEvent | null; userEvents: UserEvent[]; day: string | null }>([
  { name: 'for an unchanged date', bought: friday, event: on(['1', friday]), userEvents: [], day: 'Fri 22' },
  {
    name: 'for a moved date, found by attendance',
    bought: friday,
    event: on(['1', '2026-05-21T18:00Z'], ['2', '2026-05-29T18:00Z']),
    userEvents: [going('2026-05-29T18:00Z', '2'), going(friday, '1')],
    day: 'Thu 21',
  },
  {
    name: 'for a date that was postponed by weeks',
    bought: lastFriday,
    event: on(['1', friday]),
    userEvents: [going(lastFriday, '1')],
    day: 'Fri 22',
  },
  {
    name: 'for a Friday, now held on Wednesdays',
    bought: friday,
    event: { ...weekly, daysOfWeek: [3] },
    userEvents: [going(friday, 'na')],
    day: 'The days have changed',
  },
  {
    name: 'for one of two shows on a day',
    bought: friday,
    event: on(['1', '2026-05-22T13:00Z'], ['2', friday]),
    userEvents: [],
    day: 'Fri 22 8:00pm',
  },
  { name: 'whose event has been deleted', bought: friday, event: null, userEvents: [], day: 'Fri 22' },
  { name: 'for a date twelve days ago', bought: lastFriday, event: on(['1', lastFriday]), userEvents: [], day: null },
])('lists a ticket $name: $day', ({ bought, event, userEvents, day }) => {
  const ticket = { repeatEvent: event, eventStartTimestamp: Date.parse(bought) };
  const [listed] = listedTickets([ticket], userEvents);
  // A ticket that isn't listed leaves `listed` undefined, which has to equal the null in the
  // table.
  expect(listed?.day ?? null).toBe(day);
});
