import { Injectable, inject } from '@angular/core';
import { preferences } from 'app/core/device/preferences';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ActiveCity } from './city.model';

/** The criteria of a search that found nothing. */
interface FruitlessSearch {
  city?: string | null;
  area?: string | null;
  categories?: string[] | null;
  subCategories?: string[] | null;
  price?: string | number | null;
}

/** If a search around the user finds nothing, switches the app to the nearest city that it covers. */
@Injectable({ providedIn: 'root' })
export class NearestCityService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /**
   * Called when a search has found nothing. If a price was its only filter, switches the app to the city nearest to the
   * user, and shows a toast. Returns whether it has switched.
   */
  moveToNearestCity(search: FruitlessSearch, city: ActiveCity | null): boolean {
    const { city: title, area, categories, subCategories, price } = search;
    const isAnywhere = !title && !area && !categories && !subCategories && !!price;
    const nearest = city && 'nearestCity' in city ? city.nearestCity : undefined;
    if (!isAnywhere || !nearest) return false;
    const covered = this.store.getList('cities')?.items.find(({ title }) => title === nearest);
    if (!covered) return false;

    this.store.setObject('city', covered);
    const text = (key: string) => translate(`TOAST.${key}`, { city: covered.title });
    const [message, header, button] = ['notInAreaMessage', 'notInAreaTitle', 'okay'].map(text);
    void this.feedback.showToast(message, { header, buttonText: button });
    void preferences.setJson('zelk-coverage-detection', true);
    return true;
  }
}
