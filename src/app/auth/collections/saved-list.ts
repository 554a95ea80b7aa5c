import type { PagedList } from 'app/api/models/paged-list';
import { firstNotNull } from 'app/core/first-not-null';
import type { ListSlots } from 'app/core/store/slots';
import type { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/** A list of the user's; until it has been read, what the phone has kept of it. */
export async function knownList<Name extends keyof ListSlots>(
  store: StoreService,
  name: Name,
): Promise<PagedList<ListSlots[Name]> | null | undefined> {
  return store.getList(name) ?? firstValueFrom(store.getDataFromLocalDb(name, 'list'));
}

/**
 * What the phone has kept of a user's list shows until it has been read: at the door that may take long. `listed` leaves
 * out what is no longer good.
 */
export async function showSavedList<Name extends keyof ListSlots>(
  store: StoreService,
  name: Name,
  listed: (items: ListSlots[Name][], shown: ListSlots[Name][]) => ListSlots[Name][],
): Promise<void> {
  const isSignedIn = await firstNotNull(store.key$('authenticated'));
  if (!isSignedIn || store.getList(name)) return;
  const saved = await firstValueFrom(store.getDataFromLocalDb(name, 'list'));
  const items = listed(saved?.items ?? [], []);
  if (items.length && !store.getList(name)) store.setList(name, { ...saved!, items });
}
