import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { listCitiesQuery } from 'app/api/documents/cities';
import { isFailure } from 'app/api/error-type';
import type { City } from 'app/api/models/city';
import type { Location } from 'app/api/models/location';
import type { PagedList } from 'app/api/models/paged-list';
import { StoreService } from 'app/core/store/store.service';
import { distanceBetweenCoords } from 'app/core/utils/helpers/geometry';
import { UtilsService } from 'app/core/utils/utils.service';
import { firstValueFrom } from 'rxjs';
import type { UserPosition } from './city.model';

/** Loads the cities that the app covers and keeps them ordered by distance. */
@Injectable({ providedIn: 'root' })
export class CitiesService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly utils = inject(UtilsService);

  async getCities(): Promise<void> {
    if (this.store.getList('cities')) return;
    const page = await firstValueFrom(
      this.runQuery<PagedList<City>>(listCitiesQuery, { limit: 100 }, 'listCitys', true),
    );
    if (isFailure(page)) await this.showSavedCities();
    else this.keepOrdered({ ...page, items: page.items.filter(hasVenues).map(nameAreasCity) });
  }

  private async showSavedCities(): Promise<void> {
    const saved = await firstValueFrom(this.store.getDataFromLocalDb<PagedList<City>>('cities', 'list'));
    if (saved) this.store.setList('cities', saved);
  }

  /** Orders the cities by the device's position, and until there is one by that of its network address. */
  private keepOrdered(page: PagedList<City>): void {
    const show = (items: City[]) => this.store.setList('cities', { items, nextToken: page.nextToken ?? null }, true);

    this.store.object$<UserPosition>('position').subscribe(async (position) => {
      if (position) {
        show(orderCitiesByClosest(page.items, position));
        return;
      }
      show(page.items);
      const address = await this.utils.getUserLocation(true);
      const located = this.store.getObject<UserPosition>('position');
      if (!located && address?.latitude && address.longitude) {
        show(orderCitiesByClosest(page.items, { lat: address.latitude, lon: address.longitude }));
      }
    });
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
