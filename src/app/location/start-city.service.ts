import { Injectable, inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import type { City } from 'app/api/models/city';
import { waitFor } from 'app/api/retries';
import { injectLater } from 'app/core/inject-later';
import { isNotNull } from 'app/core/is-not-null';
import { LanguageService } from 'app/core/language/language.service';
import { translate } from 'app/core/language/texts';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectIsInFront } from 'app/shared/page/in-front';
import { filter, firstValueFrom, map, merge, pairwise, timer } from 'rxjs';
import { savedMainCity } from './chosen-city';
import { CitiesService } from './cities.service';
import { type MainCity, isAroundMe } from './city.model';
import { GeolocationService } from './geolocation.service';
import { mayLookForUser } from './location-switch';

const longestWaitForCity = 10_000;
const tab = /^\/tabs\/tabs\/\w+([?;]|$)/;
const pauseBetweenLooks = 100;

/** Finds the city that the app shows after a start. Dialogs wait until a tab is visible. */
@Injectable({ providedIn: 'root' })
export class StartCityService {
  private readonly store = inject(StoreService);
  private readonly cities = inject(CitiesService);
  private readonly geolocation = inject(GeolocationService);
  private readonly overlays = injectLater(() => import('app/core/utils/overlays').then((m) => m.Overlays));
  private readonly permissions = inject(PermissionsService);
  private readonly feedback = inject(FeedbackService);
  private readonly language$ = toObservable(inject(LanguageService).selected);
  private readonly isTabInFront = injectIsInFront(tab);

  private finding?: Promise<void>;
  /** The number of pages that the app is opening right now, for example for links. Dialogs wait until all are open. */
  private ways = 0;

  /** Finds the city that the app shows. If this is already in progress, waits for its result. */
  findCity(): Promise<void> {
    return (this.finding ??= this.find().finally(() => (this.finding = undefined)));
  }

  /**
   * Delays all dialogs until the promise `way` settles. Used while the app opens another page, for example for a link.
   */
  async askAfter(way: Promise<void>): Promise<void> {
    this.ways++;
    await way.finally(() => this.ways--);
  }

  /**
   * Finds the active city in several steps. Each step runs only if there is no city yet, because the user may have
   * chosen one during the previous step.
   */
  private async find(): Promise<void> {
    if (this.hasCity()) return;
    // Load the cities and check the permission in parallel: the steps below may need them.
    void this.cities.getCities();
    const permission = this.permissions.checkPermissions('location');
    const last = await savedMainCity(this.store);
    // Pages show the city of the last run until the app has found the current one.
    if (last) this.store.setObject('lastMainCitySelected', last);
    // If the user last chose a city instead of their surroundings, restore that city, wherever the device is now.
    if (last?.location && !isAroundMe(last)) await this.geolocation.getCurrentPosition(false, true, true, 'tabs', true);
    if (!this.hasCity() && (await mayLookForUser(this.store))) await this.locate(await permission);
    if (!this.store.getObject('position')) void this.cities.orderByAddress();
    if (!this.hasCity() && last) await this.goToNearestOf(last);
    if (!this.hasCity() && !this.store.getList('cities')) await this.awaitCities();
    if (!this.hasCity()) await this.letUserChoose();
  }

  private hasCity(): boolean {
    return !!this.store.getObject('city');
  }

  private async locate(permission: string | null): Promise<void> {
    if (permission === 'granted') await this.geolocation.goToUser(this.tabInFront);
    if (permission !== 'prompt' && permission !== 'prompt-with-rationale') return;

    const isAllowed = await this.askForPosition();
    const located = isAllowed && !!(await this.geolocation.goToUser(this.tabInFront));
    this.store.setKey('zelk-location', located, true);
    // If the user doesn't want to be located, open the list of cities instead of silently showing the last city. For
    // new users, who have no last city, `letUserChoose` opens the list later.
    const last = this.store.getObject('lastMainCitySelected');
    if (last && !isAllowed && !this.hasCity()) await this.offerOtherCity(last);
  }

  /**
   * Opens the list of cities. If the user closes it, the app shows the city of the last run, also at the next start.
   */
  private async offerOtherCity(last: MainCity): Promise<void> {
    await this.feedback.openModal('locations-list', { hideLocation: true });
    if (this.hasCity()) return;
    const city = await this.goToNearestOf(last);
    // Save the city as the user's choice only if the user has closed the list. If a link or a push has closed it,
    // another page opens a moment later.
    await waitFor(pauseBetweenLooks);
    if (city && this.mayAsk()) this.store.setObject('lastMainCitySelected', city, true);
  }

  private readonly mayAsk = () => this.isUserIn() && !this.ways && this.isTabInFront();

  /**
   * Whether the user is a guest or has finished the onboarding. False while this is unknown, because the app may still
   * switch from the tabs to the onboarding.
   */
  private isUserIn(): boolean {
    return this.store.getKey('authenticated') === false || this.store.getKey('first-steps') === false;
  }

  /**
   * Waits until the app may open a dialog on a tab. Two checks in a row must succeed, because a user who has just
   * closed a page or a modal may be about to open another.
   */
  private readonly tabInFront = () =>
    firstValueFrom(
      timer(0, pauseBetweenLooks).pipe(
        map(this.mayAsk),
        pairwise(),
        filter((looks) => looks.every(Boolean)),
      ),
    );

  /**
   * Explains why the app needs the position, and returns whether the user agrees. The system shows its own permission
   * dialog only once, so this explanation comes first.
   */
  private async askForPosition(): Promise<boolean> {
    // The language's texts may not be loaded yet, and the dialog needs them.
    await firstValueFrom(this.language$.pipe(filter((language) => !!language)));
    await this.tabInFront();
    if (this.hasCity()) return false;
    // The user may already have granted the permission on the previous page.
    if (await this.geolocation.isGeolocationPermission()) return true;
    const isAllowed = await this.feedback.presentYesNoAlert(
      translate('LOCATION.permissionTitle'),
      translate('LOCATION.permissionMessage'),
      [translate('LOCATION.useMyLocation'), translate('LOCATION.chooseCity')],
    );
    // If a link or a push has closed the dialog instead of the user, open it again later.
    return isAllowed || (!this.mayAsk() && this.askForPosition());
  }

  /**
   * Shows the city of the last run. If the app showed the user's surroundings then, shows the city that was nearest to
   * them, since the user may have moved.
   */
  private async goToNearestOf(last: MainCity): Promise<City | undefined> {
    await this.cities.getCities();
    const title = isAroundMe(last) ? last.nearestCity : last.title;
    const city = this.store.getList('cities')?.items.find((city) => city.title === title);
    if (!city || this.hasCity()) return undefined;
    this.store.setObject('city', city);
    return city;
  }

  /**
   * Waits until the cities are loaded, then switches to the one nearest to the user, if the position is known. If
   * loading fails, the tabs show an error until a retry succeeds.
   */
  private async awaitCities(): Promise<void> {
    const found$ = this.store.list$('cities').pipe(filter(isNotNull));
    const triedAgain$ = this.store.key$('geolocation-error').pipe(filter((isNowhere) => !isNowhere));
    while (!(await this.haveCitiesCome())) {
      this.store.setKey('geolocation-error', true);
      await firstValueFrom(merge(found$, triedAgain$));
    }
    this.store.setKey('geolocation-error', false);
    const position = this.store.getObject('position');
    if (position && !this.hasCity()) await this.geolocation.goToNearest(position, null, this.tabInFront);
  }

  private async haveCitiesCome(): Promise<boolean> {
    await Promise.race([this.cities.getCities(), waitFor(longestWaitForCity)]);
    return !!this.store.getList('cities');
  }

  private async letUserChoose(): Promise<void> {
    // If the user is already choosing a city in a modal, wait until it closes instead of opening another.
    const { modals } = await this.overlays();
    const open = await modals.getTop();
    if (open?.querySelector('locations-list, search')) await open.onDidDismiss();
    else {
      await this.tabInFront();
      if (!this.hasCity()) await this.feedback.openModal('locations-list', { hideLocation: true, untilFound: true });
    }
    this.store.setKey('geolocation-error', !this.hasCity());
  }
}
