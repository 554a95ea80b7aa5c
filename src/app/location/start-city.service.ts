import { Injectable, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import type { City } from 'app/api/models/city';
import { injectLater } from 'app/core/inject-later';
import { LanguageService } from 'app/core/language/language.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { filter, firstValueFrom } from 'rxjs';
import { CitiesService } from './cities.service';
import { type MainCity, isAroundMe } from './city.model';
import { GeolocationService } from './geolocation.service';

/** Finds the city that the app shows after a start. */
@Injectable({ providedIn: 'root' })
export class StartCityService {
  private readonly store = inject(StoreService);
  private readonly cities = inject(CitiesService);
  private readonly geolocation = inject(GeolocationService);
  private readonly overlays = injectLater(() => import('app/core/utils/overlays').then((m) => m.Overlays));
  private readonly permissions = inject(PermissionsService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);
  private readonly language$ = toObservable(inject(LanguageService).selected);

  /** Every step takes a while, in which the user may choose a city. */
  async findCity(): Promise<void> {
    if (this.hasCity()) return;
    // What the search for a city may need is asked for side by side.
    void this.cities.getCities();
    const permission = this.permissions.checkPermissions('location');
    const last = await this.lastMainCity();
    // Screens show it until the app knows better.
    if (last) this.store.setObject('lastMainCitySelected', last);
    // Who has chosen a city finds it again, wherever the phone is.
    if (last?.location && !isAroundMe(last)) await this.geolocation.getCurrentPosition(false, true, true, 'tabs', true);
    if (!this.hasCity()) await this.locate(await permission);
    if (!this.store.getObject('position')) void this.cities.orderByAddress();
    if (!this.hasCity() && last) await this.goToNearestOf(last);
    if (!this.hasCity()) await this.letUserChoose();
  }

  private hasCity(): boolean {
    return !!this.store.getObject('city');
  }

  private async locate(permission: string | null): Promise<void> {
    if (permission === 'granted') await this.geolocation.getCurrentPosition(false, true, true, 'tabs');
    if (permission !== 'prompt' && permission !== 'prompt-with-rationale') return;

    const located =
      (await this.askForPosition()) && !!(await this.geolocation.getCurrentPosition(false, true, true, 'prompt'));
    this.store.setKey('zelk-location', located, true);
  }

  /** Says first what the phone's own question is about: that one can't be asked again. */
  private async askForPosition(): Promise<boolean> {
    const keys = ['permissionTitle', 'permissionMessage', 'useMyLocation', 'chooseCity'].map(
      (key) => `LOCATION.${key}`,
    );
    // The start may not have settled on a language yet.
    await firstValueFrom(this.language$.pipe(filter((language) => !!language)));
    const [title, message, ...buttons] = Object.values(await this.translate.getAsync(keys)) as string[];
    return this.utils.presentYesNoAlert(title, message, buttons);
  }

  /** Where the user was the last time is not around the user now. */
  private async goToNearestOf(last: MainCity): Promise<void> {
    await this.cities.getCities();
    const title = isAroundMe(last) ? last.nearestCity : last.title;
    const city = this.store.getList<City>('cities')?.items.find((city) => city.title === title);
    if (city && !this.hasCity()) this.store.setObject('city', city);
  }

  private async letUserChoose(): Promise<void> {
    // Who has opened a modal meanwhile may be choosing already.
    const { modals } = await this.overlays();
    const open = await modals.getTop();
    if (open) await open.onDidDismiss();
    else await this.utils.openModal('locations-list', { hideLocation: true });
    this.store.setKey('geolocation-error', !this.hasCity());
  }

  private lastMainCity(): Promise<MainCity | null | undefined> {
    return firstValueFrom(this.store.getDataFromLocalDb<MainCity>('lastMainCitySelected', 'object'));
  }
}
