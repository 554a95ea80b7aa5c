import type { PagedList } from 'app/api/models/paged-list';
import { firstNotNull } from 'app/core/first-not-null';
import type { ListSlots } from 'app/core/store/slots';
import type { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/** Returns one of the user's lists. If the list hasn't loaded yet, returns its saved copy. */
export async function knownList<Name extends keyof ListSlots>(
  store: StoreService,
  name: Name,
): Promise<PagedList<ListSlots[Name]> | null | undefined> {
  return store.getList(name) ?? firstValueFrom(store.getDataFromLocalDb(name, 'list'));
}

/**
 * Shows the saved copy of a user's list until the list itself has loaded, which may take long with a bad connection.
 * `listed` filters out items that are out of date.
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
