import type {} from 'app/api/models/user';
import type { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/** Whether the app may find out by itself where the user is. Who has turned that off in the settings asks with a tap. */
export async function mayLookForUser(store: StoreService): Promise<boolean> {
  const user =
    store.getObject('currentUser') ?? (await firstValueFrom(store.getDataFromLocalDb('currentUser', 'object')));
  return user?.allowLocation !== false;
}
