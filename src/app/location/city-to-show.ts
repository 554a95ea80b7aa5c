import type { StoreService } from 'app/core/store/store.service';
import { type Observable, combineLatest, distinctUntilChanged, map } from 'rxjs';
import type { ActiveCity } from './city.model';

/**
 * Emits the active city. While the start of the app is still looking for it, emits the city that the user chose last.
 */
export function cityToShow(store: StoreService): Observable<ActiveCity | null> {
  const last$ = store.object$('lastMainCitySelected');
  return combineLatest([store.object$('city'), last$]).pipe(
    map(([city, last]) => city ?? last),
    distinctUntilChanged(),
  );
}
