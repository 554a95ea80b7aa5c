import { translate } from 'app/core/language/texts';
import type { ListedEvent } from '../listed-event';

/** If at least this many tickets are left, the badge doesn't show the number. */
const plenty = 250;

/** The badge that shows whether tickets are left. Null if the app sells no tickets for the event. */
export function ticketBadge({ config, isSoldOut, totalTicketsAvailable }: ListedEvent) {
  if (!config?.canBuyTickets) return null;
  if (isSoldOut) return { text: translate('TICKETS.soldOut'), color: 'danger' };
  if (!totalTicketsAvailable || totalTicketsAvailable >= plenty) {
    return { text: translate('EVENTS.ticketsAvailable'), color: 'primary' };
  }
  const key = totalTicketsAvailable === 1 ? 'EVENTS.ticketLeft' : 'EVENTS.ticketsLeft';
  return { text: translate(key, { count: totalTicketsAvailable }), color: 'warning' };
}
