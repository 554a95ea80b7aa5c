import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listCitiesQuery } from 'app/api/documents/cities';
import { placeSearchQuery } from 'app/api/documents/place-search';
import { isFailure } from 'app/api/error-type';
import type { City } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import type { PagedList } from 'app/api/models/paged-list';
import type { SearchPlacesInput } from 'app/api/models/search-inputs';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { distanceBetweenCoords } from 'app/core/utils/helpers/geometry';
import { keepRows } from 'app/core/utils/helpers/keep-rows';
import { fetchIpLocation } from 'app/core/utils/ip-location';
import { BehaviorSubject, EMPTY, combineLatest, distinctUntilChanged, firstValueFrom, switchMap, timer } from 'rxjs';
import { type ActiveCity, type AroundMeCity, isAroundMe } from './city.model';

/** The app covers the user's surroundings if it has a venue within this distance. */
export const AROUND_ME_COVERAGE_KM = 10;
const settlingTime = 100;

/** Loads the cities that the app covers and keeps them ordered by distance. */
@Injectable({ providedIn: 'root' })
export class CitiesService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly address$ = new BehaviorSubject<Location | null>(null);
  private readonly retryLater = injectRetry(() => this.getCities());
  private loading?: Promise<void>;

  constructor() {
    super();
    // `switchMap` cancels a running search for venues when the user chooses another city.
    this.store
      .object$('city')
      .pipe(
        distinctUntilChanged(),
        switchMap((city) => (isAroundMe(city) ? this.withoutVenues(city) : EMPTY)),
      )
      .subscribe((city) => this.moveToNearest(city));
  }

  /**
   * Loads the cities once. Resolves as soon as the cities saved in the last run are available. With `fresh`, waits for
   * the backend's response.
   */
  async getCities(fresh = false): Promise<void> {
    if (!this.loading && this.store.getList('cities')) return;
    this.loading ??= this.fetchCities();
    await (fresh ? this.loading : Promise.race([firstNotNull(this.store.list$('cities')), this.loading]));
  }

  async checkIfCityHasVenues(city: ActiveCity): Promise<boolean> {
    const filter = isAroundMe(city) ? { location: city.location, km: AROUND_ME_COVERAGE_KM } : { city: city.title };
    const input: SearchPlacesInput = { filter, limit: 1 };
    const found = await this.ask(placeSearchQuery, { input });
    // If the request failed, it is unknown whether there are venues: don't tell the user that there are none.
    return isFailure(found) || !!found?.items.length;
  }

  private async fetchCities(): Promise<void> {
    const answer = this.ask(listCitiesQuery, { limit: 100 }, 'guest');
    const saved = await firstValueFrom(this.store.getDataFromLocalDb('cities', 'list'));
    if (saved) this.store.setList('cities', saved);
    const page = await answer;
    if (!isFailure(page)) this.storeOrdered({ ...page, items: page.items.filter(hasVenues).map(nameAreasCity) });
    else if (!saved) {
      this.loading = undefined;
      this.retryLater();
    }
  }

  /**
   * Orders the cities by the rough location of the device's IP address, for devices that don't give their position.
   */
  async orderByAddress(): Promise<void> {
    const address = await fetchIpLocation();
    if (address?.latitude && address.longitude) this.address$.next({ lat: address.latitude, lon: address.longitude });
  }

  /**
   * Stores the cities, nearest first. While the user's location is unknown, cities that are already visible keep their
   * positions in the list.
   */
  private storeOrdered(page: PagedList<City>): void {
    combineLatest([this.store.object$('position'), this.address$]).subscribe(([position, address]) => {
      const user = position ?? address;
      const items = user
        ? orderCitiesByClosest(page.items, user)
        : keepRows(this.store.getList('cities')?.items ?? [], page.items);
      this.store.setList('cities', { items, nextToken: page.nextToken ?? null }, true);
    });
  }

  /** Emits `city` if there are no venues around the user. Otherwise, completes without a value. */
  private withoutVenues(city: AroundMeCity) {
    return timer(settlingTime).pipe(
      switchMap(() => this.checkIfCityHasVenues(city)),
      switchMap((hasVenues) => (hasVenues ? EMPTY : [city])),
    );
  }

  private moveToNearest({ nearestCity }: AroundMeCity): void {
    const cities = this.store.getList('cities')?.items ?? [];
    if (!nearestCity && !cities.length) return;
    void this.feedback.showToast(translate('LOCATION.movedToNearest'), { duration: 4000 });
    const city = nearestCity ? cities.find(({ title }) => title === nearestCity) : cities[0];
    if (city) this.store.setObject('city', city);
  }
}

function hasVenues(city: City): boolean {
  return (city.venueCount ?? 0) > 0;
}

function nameAreasCity(city: City): City {
  return { ...city, areas: city.areas?.map((area) => ({ ...area, parentCity: city.title ?? undefined })) };
}

function orderCitiesByClosest(cities: City[], { lat, lon }: Location): City[] {
  return cities
    .map((city) => ({
      ...city,
      distanceToUser: city.location
        ? distanceBetweenCoords(lat, lon, city.location.lat, city.location.lon, 'K')
        : Infinity,
    }))
    .sort((a, b) => a.distanceToUser - b.distanceToUser);
}
