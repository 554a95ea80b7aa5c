import { Injectable, inject } from '@angular/core';
import { NavigationError, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { AppStateService } from 'app/core/app-state/app-state.service';
import { appStateChange$ } from 'app/core/device/app';
import { darkModeChange$ } from 'app/core/device/color-scheme';
import { isAndroid, isNative } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';
import { hideSplashScreen } from 'app/core/device/splash-screen';
import { EventBusService } from 'app/core/event-bus.service';
import { afterFirstContent } from 'app/core/first-content';
import { injectLater } from 'app/core/inject-later';
import { LanguageService } from 'app/core/language/language.service';
import { loadScript } from 'app/core/load-script';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { untilLoaded } from 'app/core/until-loaded';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { PhoneService } from 'app/core/utils/phone.service';
import { CitiesService } from 'app/location/cities.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { injectGoOnWithTickets } from 'app/tickets/payment/go-on-with-tickets';
import { environment } from 'environments/environment';
import { distinctUntilChanged, filter, map } from 'rxjs';
import { closeOverlaysOnBack, followBrowserSteps, handleBackButton } from './back-button';
import { retryFirstPage } from './first-page';

/** Runs the tasks that are due once after the app has started. */
@Injectable({ providedIn: 'root' })
export class StartUpService {
  private readonly platform = inject(Platform);
  private readonly navigation = inject(NavController);
  private readonly phone = inject(PhoneService);
  private readonly language = inject(LanguageService);
  private readonly appState = inject(AppStateService);
  private readonly analytics = inject(AnalyticsService);
  private readonly categories = inject(CategoriesService);
  private readonly network = inject(NetworkService);
  private readonly cities = inject(CitiesService);
  private readonly router = inject(Router);
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  private readonly goOnWithTickets = injectGoOnWithTickets();
  private readonly reminders = injectLater(() =>
    import('app/notifications/reminders/reminders.service').then((m) => m.RemindersService),
  );
  private readonly push = injectLater(() => import('app/notifications/push/push.service').then((m) => m.PushService));
  private readonly unfinished = injectLater(() => import('./unfinished.service').then((m) => m.UnfinishedService));
  private readonly overlays = injectLater(() => import('app/core/utils/overlays').then((m) => m.Overlays));

  constructor() {
    // Subscribe before the first page opens: if that is an event's page, it publishes `event:opened`.
    inject(EventBusService).subscribe('event:opened', (id) => void this.goOnWithTickets(id));
    // Handle the back button and the focus from now on, since the user may leave the first page before `run` is
    // called.
    closeOverlaysOnBack(this.router);
    followBrowserSteps(this.router, this.navigation);
    void retryFirstPage(this.router).then(() => this.followLostPages());
    void this.followFocus();
  }

  /**
   * Starts these tasks in this order, without waiting for each other. Tasks that the first page doesn't need start
   * once that page is shown.
   */
  run(): void {
    void hideSplashScreen();
    void this.language.setInitialAppLanguage();
    this.followPhone();
    void this.categories.getCategories();
    void this.cities.getCities();
    void afterFirstContent().then(() => this.runRest());
  }

  private runRest(): void {
    this.followAppState();
    this.network.init();
    void this.recordFirstOpen();
    void this.phone.getDeviceInfo();
    void zonesKnown();
    this.followUser();
    // A tap on a reminder may have started the app: `RemindersService` loads the code that opens the reminder's page.
    if (isNative) void this.reminders();
    // A tap on a push may have started the app: `listen` receives that tap, and the push's page opens.
    if (isNative) void this.push().then((push) => push.listen());
    void untilLoaded(this.unfinished).then((service) => service.goOn());
    // Load this early: once the connection is lost, the code that shows the toast about it can't be downloaded.
    void untilLoaded(this.overlays);
    // Only browsers offer to translate the page.
    if (!isNative) void untilLoaded(() => import('./translated-texts')).then((m) => m.followTranslations());
    // On phones, the app contains all icons, so no icon can fail to download.
    if (!isNative) void untilLoaded(() => import('app/core/lost-icons')).then((m) => m.bringLostIcons());
    // Load the payment provider's script now, not at the first payment: it watches how the app is used, to detect
    // stolen cards.
    if (!DEVELOPMENT_TOOLS) loadScript(environment.stripe.script).catch(() => undefined);
  }

  /**
   * Loads the code that moves the focus between pages. It is needed from the first tap or key press on, since that
   * may open the next page.
   */
  private async followFocus(): Promise<void> {
    let tapped: EventTarget[] | undefined;
    const use = new Promise((resolve) => {
      addEventListener('keydown', resolve, { once: true });
      addEventListener('pointerdown', (tap) => resolve((tapped = tap.composedPath())), { once: true });
    });
    await Promise.race([use, afterFirstContent()]);
    (await untilLoaded(() => import('./page-focus'))).focusPages(tapped);
  }

  private followPhone(): void {
    if (isAndroid) handleBackButton(this.platform, this.navigation);
    this.phone.renewStatusBarStyle();
    darkModeChange$.subscribe(() => this.phone.renewStatusBarStyle());
  }

  private followAppState(): void {
    void this.countStart();
    void this.appState.setAppState({ isActive: true });
    appStateChange$.subscribe((state) => {
      void this.appState.setAppState(state);
      if (!state.isActive) return;
      this.analytics.trackEvent('App Opened');
      void this.goOnWithTickets();
    });
  }

  /**
   * Looks for tickets that hadn't arrived when the user left the app. Runs as soon as the user is known: at the start
   * or after signing in.
   */
  private followUser(): void {
    const userId$ = this.store.object$('currentUser').pipe(map((user) => user?.id));
    userId$.pipe(distinctUntilChanged(), filter(Boolean)).subscribe(() => void this.goOnWithTickets());
  }

  private followLostPages(): void {
    this.router.events
      .pipe(filter((event) => event instanceof NavigationError))
      .subscribe(({ error }) => this.feedback.showNotLoaded(error));
  }

  private async countStart(): Promise<void> {
    const count = (await preferences.getJson<number>('appOpenedCount', 0)) || 0;
    await preferences.setJson('appOpenedCount', count + 1);
  }

  private async recordFirstOpen(): Promise<void> {
    if (await preferences.get('installFirstOpenDate')) return;
    await preferences.set('installFirstOpenDate', new Date().toISOString());
    this.analytics.trackEvent('Initial Install');
  }
}
