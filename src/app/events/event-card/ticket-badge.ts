import { translate } from 'app/core/language/texts';
import type { ListedEvent } from '../listed-event';

/** From so many tickets on, nobody needs to hurry. */
const plenty = 250;

/** What a card tells of the tickets that the app sells. */
export function ticketBadge({ config, isSoldOut, totalTicketsAvailable }: ListedEvent) {
  if (!config?.canBuyTickets) return null;
  if (isSoldOut) return { text: translate('TICKETS.soldOut'), color: 'danger' };
  if (!totalTicketsAvailable || totalTicketsAvailable >= plenty) {
    return { text: translate('EVENTS.ticketsAvailable'), color: 'primary' };
  }
  const key = totalTicketsAvailable === 1 ? 'EVENTS.ticketLeft' : 'EVENTS.ticketsLeft';
  return { text: translate(key, { count: totalTicketsAvailable }), color: 'warning' };
}
