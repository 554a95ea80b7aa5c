import { ticketBadge } from './ticket-badge';

it.each([
  [true, false, 249, 'Only 249 tickets left'],
  [true, false, 250, 'Tickets available'],
  [true, false, 1, 'Only 1 ticket left'],
  [true, false, 0, 'Tickets available'],
  [true, false, null, 'Tickets available'],
  [true, undefined, undefined, 'Tickets available'],
  [true, true, 5, 'Sold out'],
  [false, true, 5, undefined],
])(
  'chooses the badge if sold in the app: %s, sold out: %s, tickets left: %s',
  (canBuyTickets, isSoldOut, totalTicketsAvailable, text) => {
    expect(ticketBadge({ config: { canBuyTickets }, isSoldOut, totalTicketsAvailable })?.text).toBe(text);
  },
);
