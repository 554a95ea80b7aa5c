import type { User } from 'app/api/models/user';
import { isNotNull } from 'app/core/is-not-null';
import type { StoreService } from 'app/core/store/store.service';
import { filter, firstValueFrom, of, timeout } from 'rxjs';

const longestWaitForUser = 5000;

/**
 * The record of whoever has signed in, perhaps a moment ago. Null when it doesn't come, as after a start without a
 * connection.
 */
export function signedInUser(store: StoreService): Promise<User | null> {
  const user = store.object$('currentUser').pipe(filter(isNotNull));
  return firstValueFrom(user.pipe(timeout({ first: longestWaitForUser, with: () => of(null) })));
}
