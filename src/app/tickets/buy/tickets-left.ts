import type { TicketType } from 'app/events/ticket-availability';

/**
 * The number of tickets left. Null if the event hides this number, if no tickets are left, or if 250 or more are left.
 */
export function ticketsLeft({ hideAmountLeft, ticketAvailableRemaining }: TicketType): number | null {
  const left = ticketAvailableRemaining ?? 0;
  return !hideAmountLeft && left > 0 && left < 250 ? left : null;
}
