/*
 * Runs `ticketBadge` through a table of ticket counts and flags and compares only the badge's
 * text, with 249 and 250 on either side of the limit for showing the number.
 */
import { ticketBadge } from './ticket-badge';

// The last two rows fix the order of the checks: "Sold out" wins over 5 remaining tickets, and
// without sales in the app there is no badge, so `?.text` gives undefined.
it.each([
  ['249 tickets left', true, false, 249, 'Only 249 tickets left'],
  ['250 tickets left', true, false, 250, 'Tickets available'],
  ['1 ticket left', true, false, 1, 'Only 1 ticket left'],
  ["0 tickets left, though the event isn't sold out", true, false, 0, 'Tickets available'],
  ['an unlimited number of tickets', true, false, null, 'Tickets available'],
  ['an unknown number of tickets', true, undefined, undefined, 'Tickets available'],
  ['a sold-out event', true, true, 5, 'Sold out'],
  ["an event whose tickets aren't sold in the app", false, true, 5, undefined],
])('chooses the badge for %s', (_, canBuyTickets, isSoldOut, totalTicketsAvailable, text) => {
  expect(ticketBadge({ config: { canBuyTickets }, isSoldOut, totalTicketsAvailable })?.text).toBe(text);
});
