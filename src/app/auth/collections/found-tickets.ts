import type { Ticket } from 'app/api/models/ticket';
import type { StoreService } from 'app/core/store/store.service';
import { keptTickets, ownTickets } from './own-tickets';
import { knownList } from './saved-list';
import type { UserCollectionsService } from './user-collections.service';

/** Adds tickets that were just made or found to the user's list and to those of their events, and reads all anew. */
export async function addFoundTickets(
  tickets: Ticket[],
  collections: UserCollectionsService,
  store: StoreService,
): Promise<void> {
  const found = keptTickets(tickets);
  // Adding to an unread list starts a read unless one is under way.
  void collections.read(ownTickets());
  for (const ticket of found) collections.add(ownTickets(), ticket);

  for (const ticket of found) {
    const event = ticket.repeatEvent ?? ticket.event;
    if (!event) continue;
    const list = ownTickets(event);
    const known = await knownList(store, list.name);
    // Without a list of its own, the event's page filters the list of all tickets.
    if (!known || known.error) continue;
    if (!store.getList(list.name)) store.setList(list.name, { ...known, items: keptTickets(known.items) });
    collections.add(list, ticket);
  }
}
