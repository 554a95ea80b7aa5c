import { Pipe, type PipeTransform, computed, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import type { Location } from 'app/api/models/location';
import { language } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, combineLatest, map } from 'rxjs';
import { cityToShow } from './city-to-show';
import { isAroundMe } from './city.model';
import { distanceText } from './distance-to';

interface Placed {
  location?: Location | null;
}

/**
 * The distance from the user to a venue, such as "7 mins walk". Null unless the app shows the user's surroundings.
 * Used as `place | distanceTo | async`.
 */
@Pipe({ name: 'distanceTo' })
export class DistanceToPipe implements PipeTransform {
  private readonly store = inject(StoreService);
  private readonly whereabouts$ = combineLatest([
    cityToShow(this.store),
    this.store.object$('position'),
    toObservable(computed(language)),
  ]);

  transform(item: (Placed & { entity?: Placed | null }) | null | undefined): Observable<string | null> {
    const location = item?.location ?? item?.entity?.location;
    return this.whereabouts$.pipe(
      map(([city, position]) =>
        // Until the device gives a position, use the user's last known one.
        isAroundMe(city) ? distanceText(position ?? city.location, location) : null,
      ),
    );
  }
}
