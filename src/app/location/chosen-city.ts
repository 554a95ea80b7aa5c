import type { City, CityArea } from 'app/api/models/city';
import type { AnalyticsService } from 'app/core/analytics/analytics.service';
import type { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';
import type { ActiveCity, MainCity } from './city.model';

/**
 * Makes `place` the active city. If `mainCity` is given, saves it as the city that the app shows after the next start.
 */
export function chooseCity(store: StoreService, place: ActiveCity, mainCity?: MainCity): void {
  store.setObject('city', place, true);
  if (mainCity) store.setObject('lastMainCitySelected', mainCity, true);
}

/**
 * Reads the last chosen city from the device. Its title is "around me" if the user chose their surroundings instead of
 * a city.
 */
export function savedMainCity(store: StoreService): Promise<MainCity | null | undefined> {
  return firstValueFrom(store.getDataFromLocalDb('lastMainCitySelected', 'object'));
}

export function trackUserCity(analytics: AnalyticsService, place: City | CityArea): void {
  analytics.trackEvent('User City', { title: place.title });
  if ('country' in place && place.country) analytics.trackEvent('User Country', { title: place.country });
}
