import { Injectable, inject } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { afterFirstContent } from 'app/core/first-content';
import { firstNotNull } from 'app/core/first-not-null';
import { StoreService } from 'app/core/store/store.service';
import type { ActiveCity } from 'app/location/city.model';
import { isSamePlace } from 'app/location/same-place';
import { readVisit } from 'app/location/visited-city';
import type { ListedPlace } from 'app/search/places/listed-place';
import { type LastVisit, visitOf } from './last-visit';

const key = 'last-places-visit';

/** Keeps what the places tab shows for the next start. */
@Injectable({ providedIn: 'root' })
export class LastVisitService {
  private readonly store = inject(StoreService);

  /** Nothing when the app shows another city now. */
  read(): Promise<LastVisit | null> {
    return readVisit<LastVisit>(this.store, key, { city: {}, categories: [{}], places: [{}] });
  }

  /** Writing would hold up a start, so it waits until the page has been drawn. */
  async save(city: ActiveCity, places: ListedPlace[]): Promise<void> {
    await afterFirstContent();
    const categories = await firstNotNull(this.store.object$('categories'));
    // If the user chose another city in the meantime, the categories are those of that one.
    if (!isSamePlace(this.store.getObject('city'), city)) return;
    await preferences.setJson(key, visitOf(city, categories, places));
  }
}
