import type { Ticket } from 'app/api/models/ticket';
import type { StoreService } from 'app/core/store/store.service';
import { keptTickets, ownTickets } from './own-tickets';
import { knownList } from './saved-list';
import type { UserCollectionsService } from './user-collections.service';

/**
 * Adds new tickets to the list of all the user's tickets, and to the separate ticket lists of their events. Also
 * reloads the list of all tickets.
 */
export async function addFoundTickets(
  tickets: Ticket[],
  collections: UserCollectionsService,
  store: StoreService,
): Promise<void> {
  const found = keptTickets(tickets);
  // Reload the list first, so that `add` below doesn't start another request.
  void collections.read(ownTickets());
  for (const ticket of found) collections.add(ownTickets(), ticket);

  for (const ticket of found) {
    const event = ticket.repeatEvent ?? ticket.event;
    if (!event) continue;
    const list = ownTickets(event);
    const known = await knownList(store, list.name);
    // If an event has no separate ticket list, there is nothing to change: the event's page then filters the list of
    // all the user's tickets.
    if (!known || known.error) continue;
    if (!store.getList(list.name)) store.setList(list.name, { ...known, items: keptTickets(known.items) });
    collections.add(list, ticket);
  }
}
