import type { Ticket } from 'app/api/models/ticket';
import type { StoreService } from 'app/core/store/store.service';
import { keptTickets, ownTickets } from './own-tickets';
import { knownList } from './saved-list';
import type { UserCollectionsService } from './user-collections.service';

/** Adds new tickets to the user's ticket list, which also reloads, and to the lists of their events. */
export async function addFoundTickets(
  tickets: Ticket[],
  collections: UserCollectionsService,
  store: StoreService,
): Promise<void> {
  const found = keptTickets(tickets);
  // Starts the request first, so that `add` below doesn't start another one.
  void collections.read(ownTickets());
  for (const ticket of found) collections.add(ownTickets(), ticket);

  for (const ticket of found) {
    const event = ticket.repeatEvent ?? ticket.event;
    if (!event) continue;
    const list = ownTickets(event);
    const known = await knownList(store, list.name);
    // An event without its own list needs no change: its page filters the list of all tickets.
    if (!known || known.error) continue;
    if (!store.getList(list.name)) store.setList(list.name, { ...known, items: keptTickets(known.items) });
    collections.add(list, ticket);
  }
}
