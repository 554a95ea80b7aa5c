import type { TicketType } from 'app/events/ticket-availability';

/** The number of tickets left. Null if it is hidden, if there are none, or if there are 250 or more. */
export function ticketsLeft({ hideAmountLeft, ticketAvailableRemaining }: TicketType): number | null {
  const left = ticketAvailableRemaining ?? 0;
  return !hideAmountLeft && left > 0 && left < 250 ? left : null;
}
