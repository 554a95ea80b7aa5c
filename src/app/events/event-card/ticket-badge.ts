import type { ListedEvent } from '../listed-event';

/** From so many tickets on, nobody needs to hurry. */
const plenty = 250;

/** What a card tells of the tickets that the app sells. */
export function ticketBadge({ config, isSoldOut, totalTicketsAvailable }: ListedEvent) {
  if (!config?.canBuyTickets) return null;
  if (isSoldOut) return { text: 'Sold out', color: 'danger' };
  return totalTicketsAvailable && totalTicketsAvailable < plenty
    ? { text: `Only ${totalTicketsAvailable} tickets left`, color: 'warning' }
    : { text: 'Tickets available', color: 'primary' };
}
