import type { StoreService } from 'app/core/store/store.service';
import type { LoadedEvent } from '../loaded-event';

/**
 * The event's data that a list or a ticket has already loaded, so that the event's page can show them at once. Null if
 * no data are loaded.
 */
export function knownEvent(store: StoreService, id: string): LoadedEvent | null {
  const lists = ['events', 'entityEvents', 'promoterEvents'] as const;
  const events = lists.flatMap((list): (LoadedEvent | null | undefined)[] => store.getList(list)?.items ?? []);
  const tickets = (['userTickets', `userTickets-${id}`] as const).flatMap((list) => store.getList(list)?.items ?? []);
  const ofTickets = tickets.map(({ event, repeatEvent }) => repeatEvent ?? event);
  return [...events, ...ofTickets].find((event) => event?.id === id && event.images?.length) ?? null;
}
