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

  /** Returns what the tab showed at the last visit; null if another city is active now. */
  read(): Promise<LastVisit | null> {
    return readVisit<LastVisit>(this.store, key, { city: {}, categories: [{}], places: [{}] });
  }

  /** Saves the tab's contents once the page has been drawn: saving them earlier would delay the app's start. */
  async save(city: ActiveCity, places: ListedPlace[]): Promise<void> {
    await afterFirstContent();
    const categories = await firstNotNull(this.store.object$('categories'));
    // If the user has chosen another city meanwhile, the loaded categories belong to that city: save nothing.
    if (!isSamePlace(this.store.getObject('city'), city)) return;
    await preferences.setJson(key, visitOf(city, categories, places));
  }
}
