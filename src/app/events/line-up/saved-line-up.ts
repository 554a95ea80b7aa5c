import type { AnyEvent } from 'app/api/models/any-event';
import { knownList } from 'app/auth/collections/saved-list';
import type { StoreService } from 'app/core/store/store.service';

/** An event with its line-up as the phone has kept it, since the user goes there or has opened a ticket for it. */
export async function savedLineUp(store: StoreService, eventId: string): Promise<AnyEvent | null> {
  const [attended, tickets] = await Promise.all([knownList(store, 'userEvents'), knownList(store, 'userTickets')]);
  const events = [...(attended?.items ?? []), ...(tickets?.items ?? [])].map(
    ({ event, repeatEvent }) => repeatEvent ?? event,
  );
  return events.find((event) => event?.timelines?.length && event.id === eventId) ?? null;
}
