import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import type { CityConfig } from 'app/api/models/city';
import { isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';
import { requestReview } from 'app/core/device/review';
import { afterFirstContent } from 'app/core/first-content';
import { injectLater } from 'app/core/inject-later';
import { isNotNull } from 'app/core/is-not-null';
import { loadedOnDemand } from 'app/core/loaded-on-demand';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { DayPlanBar } from 'app/lists/day-plan/day-plan-bar.component';
import type { ActiveCity } from 'app/location/city.model';
import { StartCityService } from 'app/location/start-city.service';
import { MapService } from 'app/places/map/map.service';
import { CountNotificationsPipe } from 'app/shared/pipes/count-notifications.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { distinctUntilKeyChanged, filter } from 'rxjs';
import { TabFrame } from './tab-frame.component';

const startsPerReview = 20;
const reviewDelay = 10_000;

const hasDayPlanBar = loadedOnDemand(() => import('app/lists/day-plan/day-plan-bar.component'));

/**
 * The main page of the app: the tab bar and the pages of its tabs. While the user picks places for a day out,
 * `day-plan-bar` covers the tab bar.
 */
@Component({
  selector: 'app-tabs',
  imports: [SharedModule, IonTabBar, IonTabButton, TabFrame, CountNotificationsPipe, DayPlanBar],
  templateUrl: './tabs.page.html',
  styleUrl: './tabs.page.scss',
})
export class TabsPage {
  private readonly store = inject(StoreService);
  private readonly map = inject(MapService);
  private readonly push = injectLater(() => import('app/notifications/push/push.service').then((m) => m.PushService));
  protected readonly taptics = inject(TapticService);

  private readonly frame = viewChild(TabFrame);
  private readonly offered = signal<CityConfig>({ places: true, events: true });

  protected readonly planning = slot(this.store.key$('planning-day-active'));
  protected readonly hasDayPlanBar = hasDayPlanBar;

  protected readonly tabs = computed(() =>
    [
      { name: 'discover', icon: 'search' },
      { name: 'places', icon: 'home', hidden: !this.offered().places },
      { name: 'slider' },
      { name: 'events', icon: 'calendar', hidden: !this.offered().events },
      { name: 'account', icon: 'person' },
    ].filter(({ hidden }) => !hidden),
  );

  constructor() {
    this.store
      .object$('city')
      .pipe(filter(isNotNull), takeUntilDestroyed())
      .subscribe((city) => this.followCity(city));

    const cityFound = inject(StartCityService).findCity();
    void this.askForReview();

    // Browsers get no pushes and needn't load the code for them.
    if (!isNative) return;
    this.store
      .object$('currentUser')
      .pipe(filter(isNotNull), distinctUntilKeyChanged('id'), takeUntilDestroyed())
      .subscribe(async (user) => {
        await afterFirstContent();
        await (await this.push()).startFor(user, cityFound);
      });
  }

  /**
   * Resets the number on the account tab's badge when the user returns to that tab from a page that covered the tab
   * bar. `enterTab` isn't called in this case.
   */
  protected ionViewWillEnter(): void {
    if (this.frame()?.getSelected() === 'account') this.store.updateCounter('profile', 0, true);
  }

  protected enterTab(name: string): void {
    // On the places tab, leave the map open: a link may have just opened it.
    if (name !== 'places') this.map.toggleMap(false);
    this.store.updateCounter(name === 'account' ? 'profile' : name, 0, true);
  }

  /** Shows only the tabs that the city's configuration allows, or all tabs if the city has no configuration. */
  private followCity({ config }: ActiveCity): void {
    this.offered.set(config ?? { places: true, events: true });
    const open = this.frame()?.getSelected();
    if (open && !this.tabs().some(({ name }) => name === open)) void this.frame()?.select('discover');
  }

  private async askForReview(): Promise<void> {
    // Wait until `StartUpService` has counted this start of the app.
    await new Promise((resolve) => setTimeout(resolve, reviewDelay));
    const starts = await preferences.getJson<number>('appOpenedCount');
    if (starts && starts % startsPerReview === 0) await requestReview();
  }
}
