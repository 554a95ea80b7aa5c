/*
 * Checks which of a user's tickets stay listed and what the list's query asks for. Each ticket
 * case goes through `keptTickets` alone with the clock stopped, so the outcome depends on the
 * event's dates, on whether it repeats and on use. The query cases build the list for one event
 * and call its `variables` directly; nothing is sent.
 */
import type { Ticket } from 'app/api/models/ticket';
import { keptTickets, ownTickets } from './own-tickets';

const now = new Date('2026-05-15T20:40');
/**
 * A negative number gives a time ahead: `hoursAgo(-21 * 24)` is 21 days after `now`.
 */
const hoursAgo = (hours: number) => now.getTime() - hours * 60 * 60 * 1000;

beforeEach(() => vi.useFakeTimers({ now }));
afterEach(() => vi.useRealTimers());

it.each<{ for: string; ticket: Ticket; isKept: boolean }>([
  { for: 'an event in three weeks', ticket: { eventStartTimestamp: hoursAgo(-21 * 24) }, isKept: true },
  { for: 'an event 6 days ago', ticket: { eventStartTimestamp: hoursAgo(6 * 24) }, isKept: true },
  { for: 'an event 8 days ago', ticket: { eventStartTimestamp: hoursAgo(8 * 24) }, isKept: false },
  {
    for: 'an event that was postponed',
    ticket: { eventStartTimestamp: hoursAgo(30 * 24), event: { startDate: '2026-06-01T20:00' } },
    isKept: true,
  },
  {
    for: 'a festival that is still on',
    ticket: {
      eventStartTimestamp: hoursAgo(9 * 24),
      event: { startDate: '2026-05-06T20:00', endDate: '2026-05-17T22:00' },
    },
    isKept: true,
  },
  {
    for: 'a repeating event, possibly postponed',
    ticket: { eventStartTimestamp: hoursAgo(9 * 24), repeatEvent: { type: 'REPEAT', daysOfWeek: [-1] } },
    isKept: true,
  },
  {
    for: 'an event at which it was already used',
    ticket: { eventStartTimestamp: hoursAgo(1), ticketActivasted: '2026-05-15T20:00' },
    isKept: false,
  },
])('a ticket is listed for $for: $isKept', ({ ticket, isKept }) => {
  expect(keptTickets([ticket])).toHaveLength(isKept ? 1 : 0);
});

it.each([
  ['DEFAULT', { eventId: { eq: '5' } }],
  ['REPEAT', { repeatEventId: { eq: '5' } }],
] as const)('tickets for a %s event have their own list', (type, filter) => {
  const { name, variables } = ownTickets({ id: '5', type });
  expect(name).toBe('userTickets-5');
  // Compares only the fields named here: the date limit and the sort order that `variables` also
  // returns aren't checked.
  expect(variables('17', { limit: 30, nextToken: null })).toMatchObject({
    userId: '17',
    limit: 30,
    filter: { status: { ne: 'INACTIVE' }, ...filter },
  });
});
