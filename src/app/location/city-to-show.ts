import type { StoreService } from 'app/core/store/store.service';
import { type Observable, combineLatest, distinctUntilChanged, map } from 'rxjs';
import type { ActiveCity } from './city.model';

/**
 * Emits the active city. After the app's start, until the active city is found, emits the city that the user chose
 * last.
 */
export function cityToShow(store: StoreService): Observable<ActiveCity | null> {
  const last$ = store.object$('lastMainCitySelected');
  return combineLatest([store.object$('city'), last$]).pipe(
    map(([city, last]) => city ?? last),
    distinctUntilChanged(),
  );
}
