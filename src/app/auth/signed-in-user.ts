import type { User } from 'app/api/models/user';
import { isNotNull } from 'app/core/is-not-null';
import type { StoreService } from 'app/core/store/store.service';
import { filter, firstValueFrom, of, timeout } from 'rxjs';

const longestWaitForUser = 5000;

/**
 * Waits up to 5 s for the signed-in user's record, which may still be loading. Null if the record isn't there by
 * then, for example because the app was started offline.
 */
export function signedInUser(store: StoreService): Promise<User | null> {
  const user = store.object$('currentUser').pipe(filter(isNotNull));
  return firstValueFrom(user.pipe(timeout({ first: longestWaitForUser, with: () => of(null) })));
}
