import type { Location } from 'app/api/models/location';
import { preferences } from 'app/core/device/preferences';
import { firstNotNull } from 'app/core/first-not-null';
import type { Sample } from 'app/core/well-formed';
import type { StoreService } from 'app/core/store/store.service';
import { type ActiveCity, isAroundMe } from './city.model';
import { isSamePlace } from './same-place';

/** The city that a tab's content belongs to. */
export interface VisitedCity {
  title?: string | null;
  location?: Location | null;
  nearestCity?: string;
}

export function visitedCity(city: ActiveCity): VisitedCity {
  const { title, location } = city;
  return { title, location, ...(isAroundMe(city) && { nearestCity: city.nearestCity }) };
}

/**
 * Whether a tab's content for the city `before` can still be shown for the city `now`. Also true if `before` was the
 * user's surroundings, and `now` is the city nearest to them.
 */
export function holdsIn(now: ActiveCity, before: VisitedCity): boolean {
  // If the device finds no position, the app shows the nearest city instead of the surroundings.
  return isSamePlace(before, now) || (!!before.nearestCity && before.nearestCity === now.title);
}

/** Reads the content that a tab has saved under `key` in the last run. Null if the app shows another city now. */
export async function readVisit<T extends { city: VisitedCity }>(
  store: StoreService,
  key: string,
  sample: Sample<T>,
): Promise<T | null> {
  const visit = await preferences.getJson<T>(key, sample);
  if (!visit) return null;
  const last = await firstNotNull(store.object$('lastMainCitySelected'));
  const city = store.getObject('city');
  const isStill = city ? holdsIn(city, visit.city) : visit.city.title === last.title;
  return isStill ? visit : null;
}
