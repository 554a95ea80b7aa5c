import type { TicketType } from 'app/events/ticket-availability';

/** How many can still be had, where that is worth telling: not when it is hidden, and not when there are plenty. */
export function ticketsLeft({ hideAmountLeft, ticketAvailableRemaining }: TicketType): number | null {
  const left = ticketAvailableRemaining ?? 0;
  return !hideAmountLeft && left > 0 && left < 250 ? left : null;
}
