import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { City } from 'app/api/models/city';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { firstValueFrom } from 'rxjs';
import { CitiesService } from './cities.service';
import { type ActiveCity, type MainCity, isAroundMe } from './city.model';
import { GeolocationService } from './geolocation.service';

/** Finds the city that the app shows after a start. */
@Injectable({ providedIn: 'root' })
export class StartCityService {
  private readonly store = inject(StoreService);
  private readonly cities = inject(CitiesService);
  private readonly geolocation = inject(GeolocationService);
  private readonly permissions = inject(PermissionsService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);

  async findCity(): Promise<void> {
    if (this.store.getObject('city') || (await this.locate()) || (await this.restoreMainCity())) return;
    const chosen = await this.utils.openModal<ActiveCity>('locations-list', { hideLocation: true });
    this.store.setKey('geolocation-error', !chosen);
  }

  private async locate(): Promise<boolean> {
    const permission = await this.permissions.checkPermissions('location');
    if (permission === 'granted') return !!(await this.geolocation.getCurrentPosition(false, true, true, 'tabs', true));
    if (permission !== 'prompt' && permission !== 'prompt-with-rationale') return false;

    const located =
      (await this.askForPosition()) && !!(await this.geolocation.getCurrentPosition(false, true, true, 'prompt'));
    return this.store.setKey('zelk-location', located, true);
  }

  /** Says first what the phone's own question is about: that one can't be asked again. */
  private askForPosition(): Promise<boolean> {
    const text = (name: string) => this.translate.instant(`LOCATION.${name}`) as string;
    return this.utils.presentYesNoAlert(text('permissionTitle'), text('permissionMessage'), [
      text('useMyLocation'),
      text('chooseCity'),
    ]);
  }

  private async restoreMainCity(): Promise<boolean> {
    const saved = await firstValueFrom(this.store.getDataFromLocalDb<MainCity>('lastMainCitySelected', 'object'));
    const city = isAroundMe(saved) ? await this.cityNamed(saved.nearestCity) : saved;
    if (city) this.store.setObject('city', city);
    return !!city;
  }

  /** Where the user was the last time is not around the user now. */
  private async cityNamed(title?: string): Promise<City | undefined> {
    await this.cities.getCities();
    return this.store.getList<City>('cities')?.items.find((city) => city.title === title);
  }
}
