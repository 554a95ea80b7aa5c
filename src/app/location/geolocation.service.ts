import { Injectable, inject } from '@angular/core';
import type { Location } from 'app/api/models/location';
import { readPosition } from 'app/core/device/position';
import { preferences } from 'app/core/device/preferences';
import { isNotNull } from 'app/core/is-not-null';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { distanceBetweenCoords } from 'app/core/utils/helpers/geometry';
import { PhoneService } from 'app/core/utils/phone.service';
import { distinctUntilKeyChanged, filter, firstValueFrom, from, timeout } from 'rxjs';
import { chooseCity, savedMainCity } from './chosen-city';
import { CitiesService } from './cities.service';
import { type ActiveCity, type AroundMeCity, type MainCity, type UserPosition, isAroundMe } from './city.model';
import { mayLookForUser } from './location-switch';
import { type NearestCity, cityAt, findNearest } from './nearest-city';
import { isSamePlace } from './same-place';

const POSITION_MAX_AGE_MINUTES = 2;
const NEAREST_CITY_ACCEPT_KM = 75;
const NEAREST_CITY_PROMPT_KM = 500;
const MOVED_THRESHOLD_METERS = 500;
const waitForCities = 10_000;
const leftCity = 'left-city';

const milesTo = { miles: 1, kilometers: 1.609344, meters: 1609.344, nautical: 0.8684 };

/** Reads the user's position from the device, and finds the city for it. */
@Injectable({ providedIn: 'root' })
export class GeolocationService {
  private readonly store = inject(StoreService);
  private readonly cities = inject(CitiesService);
  private readonly permissions = inject(PermissionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly phone = inject(PhoneService);
  private readonly logger = inject(LoggerService);
  private reading?: Promise<UserPosition | undefined>;

  constructor() {
    this.store
      .object$('appState')
      .pipe(
        filter(isNotNull),
        distinctUntilKeyChanged('isActive'),
        filter(({ isActive }) => isActive),
      )
      .subscribe(() => void this.followUser());
  }

  /**
   * Returns the user's position, or undefined if the device doesn't give it. With `findNearest`, switches the app to
   * the city at this position, and returns that city instead. Returns null if the user already knows why there is no
   * result, for example after they have refused their location.
   */
  getCurrentPosition(
    reverseGeocode?: boolean,
    force?: boolean,
    findNearest?: false,
  ): Promise<UserPosition | null | undefined>;
  getCurrentPosition(
    reverseGeocode: boolean,
    force: boolean,
    findNearest: true,
    callerTag?: string,
  ): Promise<MainCity | null | undefined>;
  /** With `useLastMainCity`, restores the last chosen city, if any, and returns its location as the position. */
  getCurrentPosition(
    reverseGeocode: boolean,
    force: boolean,
    findNearest: boolean,
    callerTag: string,
    useLastMainCity: boolean,
  ): Promise<UserPosition | MainCity | null | undefined>;
  async getCurrentPosition(
    _reverseGeocode = false,
    force = false,
    findNearest = false,
    _callerTag?: string,
    useLastMainCity = false,
  ): Promise<UserPosition | MainCity | null | undefined> {
    try {
      const cityBefore = this.store.getObject('city');
      const restored = useLastMainCity && (await this.restoreMainCity());
      if (restored) return restored;
      // Load the cities while the device looks for the position.
      if (findNearest) void this.cities.getCities();
      if (!(await this.mayAsk())) return null;

      const position = await this.readPosition();
      if (!position) return undefined;
      const last = this.store.getObject('position');
      this.store.setObject('position', position);
      // Unless the caller wants a new position (`force`), the last one may be up to two minutes old.
      if (!force && last && isFresh(last)) return last;
      return findNearest ? await this.goToNearest(position, cityBefore) : position;
    } catch (error) {
      this.logger.error(error, 'getCurrentPosition - Geolocation Service');
      return undefined;
    }
  }

  /**
   * Makes the city at the user's position the active city, and returns it. Returns undefined if that fails. Callers
   * must have checked the permission: checking it again here would delay the start.
   */
  async goToUser(beforeAsking?: () => Promise<unknown>): Promise<MainCity | null | undefined> {
    const cityBefore = this.store.getObject('city');
    const position = await this.readPosition();
    if (!position) return undefined;
    this.store.setObject('position', position);
    try {
      return await this.goToNearest(position, cityBefore, beforeAsking);
    } catch (error) {
      this.logger.error(error, 'goToUser - Geolocation Service');
      return undefined;
    }
  }

  async isGeolocationPermission(): Promise<boolean> {
    return (await this.permissions.checkPermissions('location')) === 'granted';
  }

  distance(lat1: number, lon1: number, lat2: number, lon2: number, unit: keyof typeof milesTo = 'miles'): number {
    if (lat1 === lat2 && lon1 === lon2) return 0;
    return distanceBetweenCoords(lat1, lon1, lat2, lon2) * milesTo[unit];
  }

  /**
   * Switches the app to the nearest city, unless the user has chosen another one meanwhile. If the nearest city is far
   * away, asks the user first. If it is too far away, only shows a toast.
   */
  async goToNearest(
    position: UserPosition,
    cityBefore: ActiveCity | null,
    /** Only passed at the app's start: resolves once the app may open a dialog. */
    beforeAsking?: () => Promise<unknown>,
  ): Promise<MainCity | null | undefined> {
    const nearest = await firstValueFrom(from(this.findNearest(position)).pipe(timeout(waitForCities)));
    if (beforeAsking && nearest && nearest.distance > NEAREST_CITY_ACCEPT_KM) {
      // At the app's start, don't ask again about a city that the user has declined.
      if ((await preferences.get(leftCity)) === nearest.city.id) return null;
      await beforeAsking();
    }
    const isStill = isSamePlace(this.store.getObject('city'), cityBefore);
    return nearest && (isStill ? this.goTo(position, nearest) : null);
  }

  private async restoreMainCity(): Promise<UserPosition | undefined> {
    const city = await savedMainCity(this.store);
    if (!city?.location || isAroundMe(city)) return undefined;
    this.store.setObject('city', city);
    const position: UserPosition = { ...pointOf(city.location), timestamp: new Date(), fromCity: true };
    this.store.setObject('position', position);
    return position;
  }

  /**
   * Whether the app may read the position. If the user has denied the permission, offers to open the device's settings.
   */
  private async mayAsk(): Promise<boolean> {
    const state = await this.permissions.checkPermissions('location');
    if (state === 'granted' || state === 'prompt' || state === 'prompt-with-rationale') return true;
    const openSettings = await this.feedback.presentYesNoAlert(
      translate('SETTINGS_LIST.location'),
      translate('LOCATION.refused'),
      [translate('LOCATION.openSettings'), translate('LOCATION.notNow')],
      { dismissable: true },
    );
    if (openSettings) await this.phone.openPhoneLocationSettings();
    return false;
  }

  /** Reads the position from the device. Simultaneous calls share one result. */
  private readPosition(): Promise<UserPosition | undefined> {
    return (this.reading ??= this.askDevice().finally(() => (this.reading = undefined)));
  }

  private async askDevice(): Promise<UserPosition | undefined> {
    try {
      return { ...(await readPosition()), timestamp: new Date() };
    } catch (error) {
      this.logger.error(error, 'readPosition - Geolocation Service');
      return undefined;
    }
  }

  private async findNearest(position: UserPosition): Promise<NearestCity | undefined> {
    const find = () => findNearest(this.store.getList('cities')?.items ?? [], position);
    await this.cities.getCities();
    const nearest = find();
    if (nearest && nearest.distance <= NEAREST_CITY_ACCEPT_KM) return nearest;
    // The cities saved in the last run may lack a new city near the user, so wait for the backend's current list.
    await this.cities.getCities(true);
    return find();
  }

  private async goTo(position: UserPosition, nearest: NearestCity): Promise<MainCity | null> {
    if (!(await this.isAccepted(nearest))) return null;
    const city = cityAt(position, nearest);
    chooseCity(this.store, city, city);
    return city;
  }

  private async isAccepted({ city, distance }: NearestCity): Promise<boolean> {
    if (distance <= NEAREST_CITY_ACCEPT_KM) return true;
    if (distance >= NEAREST_CITY_PROMPT_KM) {
      void this.feedback.showToast(translate('LOCATION.nothingNear'), { duration: 5000 });
      return false;
    }
    const say = (key: string) => translate(key, { city: city.title });
    const isLeft = await this.feedback.presentYesNoAlert(
      say('SETTINGS_LIST.location'),
      say('LOCATION.nearestIs'),
      [say('LOCATION.leave'), say('LOCATION.useCity')],
      { dismissable: true },
    );
    if (isLeft) await preferences.set(leftCity, city.id!);
    return !isLeft;
  }

  /** If the app shows the user's surroundings, updates them when the user returns to the app in another place. */
  private async followUser(): Promise<void> {
    if (!isAroundMe(this.store.getObject('city')) || !(await mayLookForUser(this.store))) return;
    // Don't open the permission dialog here. The permission may be missing, since users can withdraw it or allow it
    // only once.
    if (!(await this.isGeolocationPermission())) return;
    const position = await this.readPosition();
    if (!position) return;
    this.store.setObject('position', position);
    // The user may have chosen another city in the meantime.
    const city = this.store.getObject('city');
    if (!isAroundMe(city) || !city.location) return;
    const { lat, lon } = position;
    if (this.distance(city.location.lat, city.location.lon, lat, lon, 'meters') <= MOVED_THRESHOLD_METERS) return;
    const around: AroundMeCity = {
      title: 'around me',
      location: { lat, lon },
      nearestCity: findNearest(this.store.getList('cities')?.items ?? [], position)?.city.title ?? city.nearestCity,
      nearestCityDistance: 3,
    };
    // Save the new nearest city for the next start, in case the device finds no position then.
    if (around.nearestCity !== city.nearestCity) this.store.setObject('lastMainCitySelected', around, true);
    this.store.setObject('city', around);
  }
}

/**
 * Whether the position is the user's own and recent enough to be used again. The centre of a city isn't the user's own
 * position: a taxi ordered to it would miss the user.
 */
function isFresh({ timestamp, fromCity }: UserPosition): boolean {
  return !fromCity && dayjs().diff(timestamp, 'minute') < POSITION_MAX_AGE_MINUTES;
}

/** Reads a saved location. Older versions of the app saved the fields as `latitude` and `longitude`. */
function pointOf(location: Location & { latitude?: number; longitude?: number }): Location {
  return { lat: location.latitude ?? location.lat, lon: location.longitude ?? location.lon };
}
