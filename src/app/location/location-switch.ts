import type {} from 'app/api/models/user';
import type { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

/**
 * Whether the app may locate the user automatically. If the user has turned this off in the settings, the app locates
 * them only after a tap, such as on "Places Near Me".
 */
export async function mayLookForUser(store: StoreService): Promise<boolean> {
  const user =
    store.getObject('currentUser') ?? (await firstValueFrom(store.getDataFromLocalDb('currentUser', 'object')));
  return user?.allowLocation !== false;
}
