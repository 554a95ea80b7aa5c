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

/** Saves what the places tab shows, for the next start of the app. */
@Injectable({ providedIn: 'root' })
export class LastVisitService {
  private readonly store = inject(StoreService);

  /** The last visit; null if the app now shows another city. */
  read(): Promise<LastVisit | null> {
    return readVisit<LastVisit>(this.store, key, { city: {}, categories: [{}], places: [{}] });
  }

  /** Saves the visit once the page has been drawn: writing earlier would delay the start. */
  async save(city: ActiveCity, places: ListedPlace[]): Promise<void> {
    await afterFirstContent();
    const categories = await firstNotNull(this.store.object$('categories'));
    // If the user chose another city in the meantime, the categories are those of that one.
    if (!isSamePlace(this.store.getObject('city'), city)) return;
    await preferences.setJson(key, visitOf(city, categories, places));
  }
}
