/*
 * Checks which tickets stay listed, and how the query is narrowed to one event.
 */
import { listedTickets, ownTickets } from './own-tickets';

const now = new Date('2026-05-15T20:40');
/**
 * Negative hours lie in the future: -21 * 24 is 5 June.
 */
const hoursAgo = (hours: number) => now.getTime() - hours * 60 * 60 * 1000;

beforeEach(() => vi.useFakeTimers({ now }));
afterEach(() => vi.useRealTimers());

// The tickets carry no month, so it is derived from their start. The used one is for tomorrow, so
// only its activation can remove it.
it('are those unused for events of the last week and to come, each with its month', () => {
  const tickets = [
    { id: 'in three weeks', eventStartTimestamp: hoursAgo(-21 * 24) },
    { id: '6 days ago', eventStartTimestamp: hoursAgo(6 * 24) },
    { id: '8 days ago', eventStartTimestamp: hoursAgo(8 * 24) },
    { id: 'used', eventStartTimestamp: hoursAgo(-24), ticketActivasted: new Date(hoursAgo(1)).toISOString() },
  ];
  expect(listedTickets(tickets).map(({ id, month }) => [id, month])).toEqual([
    ['in three weeks', 'June'],
    ['6 days ago', 'May'],
  ]);
});

it.each([
  ['DEFAULT', { eventId: { eq: '5' } }],
  ['REPEAT', { repeatEventId: { eq: '5' } }],
] as const)('for a %s event have a list of their own', (type, filter) => {
  // `toMatchObject` leaves the variables not named here unchecked, such as the earliest start,
  // which depends on the clock.
  const { name, variables } = ownTickets({ id: '5', type });
  expect(name).toBe('userTickets-5');
  expect(variables('17', { limit: 30, nextToken: null })).toMatchObject({
    userId: '17',
    limit: 30,
    filter: { status: { ne: 'INACTIVE' }, ...filter },
  });
});
