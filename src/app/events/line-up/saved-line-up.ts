import type { AnyEvent } from 'app/api/models/any-event';
import { knownList } from 'app/auth/collections/saved-list';
import type { StoreService } from 'app/core/store/store.service';

/**
 * The event with its line-up, from the user's events and tickets that are saved on the device. Null if no saved event
 * has this id and a line-up.
 */
export async function savedLineUp(store: StoreService, eventId: string): Promise<AnyEvent | null> {
  const [attended, tickets] = await Promise.all([knownList(store, 'userEvents'), knownList(store, 'userTickets')]);
  const events = [...(attended?.items ?? []), ...(tickets?.items ?? [])].map(
    ({ event, repeatEvent }) => repeatEvent ?? event,
  );
  return events.find((event) => event?.timelines?.length && event.id === eventId) ?? null;
}
