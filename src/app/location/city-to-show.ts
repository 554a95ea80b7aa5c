import type { StoreService } from 'app/core/store/store.service';
import { type Observable, combineLatest, distinctUntilChanged, map } from 'rxjs';
import type { ActiveCity } from './city.model';

/** The active city; while a start still looks for it, the one that the user chose last. */
export function cityToShow(store: StoreService): Observable<ActiveCity | null> {
  const last$ = store.object$('lastMainCitySelected');
  return combineLatest([store.object$('city'), last$]).pipe(
    map(([city, last]) => city ?? last),
    distinctUntilChanged(),
  );
}
