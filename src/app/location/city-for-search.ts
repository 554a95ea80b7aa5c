import { isNotNull } from 'app/core/is-not-null';
import type { StoreService } from 'app/core/store/store.service';
import { type Observable, filter, switchMap, take } from 'rxjs';
import type { ActiveCity } from './city.model';

/**
 * Emits the active city once the app knows whether a user is signed in: searches need that to choose their credentials.
 */
export function cityForSearch(store: StoreService): Observable<ActiveCity> {
  return store.key$('authenticated').pipe(
    filter(isNotNull),
    take(1),
    switchMap(() => store.object$('city')),
    filter(isNotNull),
  );
}
