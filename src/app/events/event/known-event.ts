import type { StoreService } from 'app/core/store/store.service';
import type { LoadedEvent } from '../loaded-event';

/** The event as a list or a ticket has already loaded it, so that its page can show it at once. */
export function knownEvent(store: StoreService, id: string): LoadedEvent | null {
  const lists = ['events', 'entityEvents', 'promoterEvents'] as const;
  const events = lists.flatMap((list): (LoadedEvent | null | undefined)[] => store.getList(list)?.items ?? []);
  const tickets = (['userTickets', `userTickets-${id}`] as const).flatMap((list) => store.getList(list)?.items ?? []);
  const ofTickets = tickets.map(({ event, repeatEvent }) => repeatEvent ?? event);
  return [...events, ...ofTickets].find((event) => event?.id === id && event.images?.length) ?? null;
}
