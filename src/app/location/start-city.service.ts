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

/** Finds the city that the app shows after a start. What it has to ask waits until the user is at a tab. */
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
  /** On so many the app leads its user just now. */
  private ways = 0;

  /** The tabs call this whenever they are there anew. A question may still be waiting then. */
  findCity(): Promise<void> {
    return (this.finding ??= this.find().finally(() => (this.finding = undefined)));
  }

  /** The app leads its user elsewhere, as for a link: what it has to ask comes after that. */
  async askAfter(way: Promise<void>): Promise<void> {
    this.ways++;
    await way.finally(() => this.ways--);
  }

  /** We check before each step, because the user may have chosen a city during the step before. */
  private async find(): Promise<void> {
    if (this.hasCity()) return;
    // What the search for a city may need is asked for side by side.
    void this.cities.getCities();
    const permission = this.permissions.checkPermissions('location');
    const last = await savedMainCity(this.store);
    // Screens show the city of the last run until the app knows better.
    if (last) this.store.setObject('lastMainCitySelected', last);
    // Who has chosen a city finds it again, wherever the phone is.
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
    // The city of the last run would take over without a word. New users are led to choose anyway.
    const last = this.store.getObject('lastMainCitySelected');
    if (last && !isAllowed && !this.hasCity()) await this.offerOtherCity(last);
  }

  /** A user who closes the list stays in the city of the last run. The next start takes that as their choice. */
  private async offerOtherCity(last: MainCity): Promise<void> {
    await this.feedback.openModal('locations-list', { hideLocation: true });
    if (this.hasCity()) return;
    const city = await this.goToNearestOf(last);
    // A link or a push that has closed the list opens its page a moment later.
    await waitFor(pauseBetweenLooks);
    if (city && this.mayAsk()) this.store.setObject('lastMainCitySelected', city, true);
  }

  private readonly mayAsk = () => this.isUserIn() && !this.ways && this.isTabInFront();

  /** Until the user's record is there, the first steps may still come, or the page that they have signed in for. */
  private isUserIn(): boolean {
    return this.store.getKey('authenticated') === false || this.store.getKey('first-steps') === false;
  }

  /** Looks twice: whoever has just closed something there may be about to go on. */
  private readonly tabInFront = () =>
    firstValueFrom(
      timer(0, pauseBetweenLooks).pipe(
        map(this.mayAsk),
        pairwise(),
        filter((looks) => looks.every(Boolean)),
      ),
    );

  /** Explains the phone's own question first, because the phone asks only once. */
  private async askForPosition(): Promise<boolean> {
    // The language may not be known yet.
    await firstValueFrom(this.language$.pipe(filter((language) => !!language)));
    await this.tabInFront();
    if (this.hasCity()) return false;
    // The page before may have asked for the position, too.
    if (await this.geolocation.isGeolocationPermission()) return true;
    const isAllowed = await this.feedback.presentYesNoAlert(
      translate('LOCATION.permissionTitle'),
      translate('LOCATION.permissionMessage'),
      [translate('LOCATION.useMyLocation'), translate('LOCATION.chooseCity')],
    );
    // A link or a push takes the question away together with what was on view.
    return isAllowed || (!this.mayAsk() && this.askForPosition());
  }

  /** The user may be elsewhere now: the city nearest to them in the last run takes the place of their surroundings. */
  private async goToNearestOf(last: MainCity): Promise<City | undefined> {
    await this.cities.getCities();
    const title = isAroundMe(last) ? last.nearestCity : last.title;
    const city = this.store.getList('cities')?.items.find((city) => city.title === title);
    if (!city || this.hasCity()) return undefined;
    this.store.setObject('city', city);
    return city;
  }

  /**
   * Without an answer there is no city to be in or to choose, which the tabs say. The cities come by themselves, or as
   * soon as somebody there tries again. The position found meanwhile will do then.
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
    // The user may be choosing a city already.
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
