import { listedTickets } from 'app/auth/collections/listed-records';
import { firstNotNull } from 'app/core/first-not-null';
import type { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/** What the phone has kept of the user's tickets shows until they have been read: at the door that may take long. */
export async function showSavedTickets(store: StoreService): Promise<void> {
  const isSignedIn = await firstNotNull(store.key$('authenticated'));
  if (!isSignedIn || store.getList('userTickets')) return;
  const saved = await firstValueFrom(store.getDataFromLocalDb('userTickets', 'list'));
  if (!saved?.items.length || store.getList('userTickets')) return;
  store.setList('userTickets', { ...saved, items: listedTickets(saved.items) });
}
