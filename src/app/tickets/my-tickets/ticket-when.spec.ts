import type { RepeatEvent } from 'app/api/models/event';
import type { UserEvent } from 'app/api/models/user-event';
import { listedTickets } from './ticket-when';

const location = { lat: -33.92, lon: 18.42 };
const weekly: RepeatEvent = { id: 'play', type: 'REPEAT', location, daysOfWeek: [5], startTime: '20:00' };
const [friday, lastFriday] = ['2026-05-22T18:00Z', '2026-05-08T18:00Z'];

const on = (...dates: [id: string, startDate: string][]): RepeatEvent => {
  const items = dates.map(([id, startDate]) => ({ id, startDate }));
  return { ...weekly, occurences: { items, nextToken: null } };
};
const going = (eventDate: string, repeatEventOccurenceId: string): UserEvent => ({
  id: `ann#${eventDate.slice(0, 10)}-play`,
  repeatEventId: 'play',
  eventDate: Date.parse(eventDate),
  repeatEventOccurenceId,
});

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-05-20T10:00Z') }));
afterEach(() => vi.useRealTimers());

it.each<{ name: string; bought: string; event: RepeatEvent; userEvents: UserEvent[]; when: object | null }>([
  {
    name: 'for a date that stands',
    bought: friday,
    event: on(['1', friday]),
    userEvents: [],
    when: { start: new Date(friday) },
  },
  {
    name: 'for a date that was moved, which the attendance knows',
    bought: friday,
    event: on(['1', '2026-05-22T15:00Z'], ['2', '2026-05-29T18:00Z']),
    userEvents: [going('2026-05-29T18:00Z', '2'), going(friday, '1')],
    when: { start: new Date('2026-05-22T15:00Z') },
  },
  {
    name: 'for a date that was put off by weeks',
    bought: lastFriday,
    event: on(['1', friday]),
    userEvents: [going(lastFriday, '1')],
    when: { start: new Date(friday) },
  },
  {
    name: 'for a Friday, when the event has moved to Wednesdays',
    bought: friday,
    event: { ...weekly, daysOfWeek: [3] },
    userEvents: [going(friday, 'na')],
    when: { start: new Date(friday), hasChanged: true },
  },
  { name: 'for a date twelve days ago', bought: lastFriday, event: on(['1', lastFriday]), userEvents: [], when: null },
])('a ticket $name', ({ bought, event, userEvents, when }) => {
  const ticket = { repeatEvent: event, eventStartTimestamp: Date.parse(bought) };
  const [listed] = listedTickets([ticket], userEvents);
  expect(listed?.when ?? null).toEqual(when && expect.objectContaining(when));
});
