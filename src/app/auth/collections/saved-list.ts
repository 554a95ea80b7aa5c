import { firstNotNull } from 'app/core/first-not-null';
import type { ListSlots } from 'app/core/store/slots';
import type { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/**
 * What the phone has kept of a user's list shows until it has been read: at the door that may take long. `listed` leaves
 * out what is no longer good.
 */
export async function showSavedList<Name extends keyof ListSlots>(
  store: StoreService,
  name: Name,
  listed: (items: ListSlots[Name][]) => ListSlots[Name][],
): Promise<void> {
  const isSignedIn = await firstNotNull(store.key$('authenticated'));
  if (!isSignedIn || store.getList(name)) return;
  const saved = await firstValueFrom(store.getDataFromLocalDb(name, 'list'));
  const items = listed(saved?.items ?? []);
  if (items.length && !store.getList(name)) store.setList(name, { ...saved!, items });
}
