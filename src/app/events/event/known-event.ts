import type { StoreService } from 'app/core/store/store.service';
import type { LoadedEvent } from '../loaded-event';

/** The event as a list has loaded it: the event's page begins with that. */
export function knownEvent(store: StoreService, id: string): LoadedEvent | null {
  const lists = ['events', 'entityEvents', 'promoterEvents'] as const;
  const events = lists.flatMap((list) => store.getList(list)?.items ?? []);
  return events.find((event) => event.id === id && event.images?.length) ?? null;
}
