import { DOCUMENT, Injectable, inject } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { firstNotNull } from 'app/core/first-not-null';
import { StoreService } from 'app/core/store/store.service';
import type { ActiveCity } from 'app/location/city.model';
import type { ListedPlace } from 'app/search/places/listed-place';
import { type LastVisit, isSamePlace, visitOf } from './last-visit';

const key = 'last-places-visit';

/** Keeps what the places tab shows for the next start. */
@Injectable({ providedIn: 'root' })
export class LastVisitService {
  private readonly store = inject(StoreService);
  private readonly document = inject(DOCUMENT);
  private unsaved?: { city: ActiveCity; places: ListedPlace[] };

  constructor() {
    this.document.addEventListener('visibilitychange', () => this.document.hidden && this.save());
  }

  /** Nothing when the app shows another city now. */
  async read(): Promise<LastVisit | null> {
    const visit = await preferences.getJson<LastVisit>(key);
    if (!visit) return null;
    const last = await firstNotNull(this.store.object$('lastMainCitySelected'));
    const city = this.store.getObject('city');
    const isStill = city ? isSamePlace(visit.city, city) : visit.city.title === last.title;
    return isStill ? visit : null;
  }

  /** Saves when the user leaves the app: writing would hold up a start or a scroll. */
  keep(city: ActiveCity, places: ListedPlace[]): void {
    this.unsaved = { city, places };
  }

  private save(): void {
    const city = this.store.getObject('city');
    if (!this.unsaved || this.unsaved.city.title !== city?.title) return;
    const categories = this.store.getObject('categories') ?? [];
    void preferences.setJson(key, visitOf(this.unsaved.city, categories, this.unsaved.places));
    this.unsaved = undefined;
  }
}
