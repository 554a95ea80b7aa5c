import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { isCancelled } from 'app/auth/sign-in/provider-answer';
import { maskAddress } from 'app/core/analytics/mask-address';
import { launchAddress, openedAddress$ } from 'app/core/device/app';
import { inAppBrowser } from 'app/core/device/in-app-browser';
import { injectLater } from 'app/core/inject-later';
import { keptLink } from 'app/core/kept-link';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { StartCityService } from 'app/location/start-city.service';
import { signInAnswer } from 'app/notifications/links/incoming-link';
import { RouterService } from 'app/notifications/links/router.service';
import { environment } from 'environments/environment';
import { delay, exhaustMap, filter, firstValueFrom, merge, startWith } from 'rxjs';

const signInReturn = 'com.app.zelk://welcome/?code';
const ownPages = new URL(environment.appWindowUrls.ios).protocol;

/** Opens the right screen for each address that opens the app. */
@Injectable({ providedIn: 'root' })
export class IncomingLinksService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly links = inject(RouterService);
  private readonly router = inject(Router);
  private readonly startCity = inject(StartCityService);
  private readonly pageChange$ = this.router.events.pipe(filter((event) => event instanceof NavigationEnd));

  private readonly signIn = injectLater(() => import('app/auth/sign-in/sign-in.service').then((m) => m.SignInService));

  private following?: Promise<void>;

  listen(): void {
    void this.noteLaunch();
    void this.openKeptLink();
    openedAddress$.subscribe((address) => void this.open(address));
    this.followGuests();
  }

  /** Opens a URL that another app has passed to this app, such as a shared link. */
  open(address: string): Promise<void> {
    return (this.following = this.startCity.askAfter(this.follow(address)));
  }

  private async follow(address: string): Promise<void> {
    const answer = signInAnswer(address);
    if (answer && isCancelled(answer)) {
      // The user has cancelled the sign-in on the provider's page, and continues in the app's sign-in form.
      await closeBrowser();
      return (await this.signIn()).completeSocialSignIn(answer);
    }
    // Close the in-app browser and all modals first: otherwise the link's page would open behind them.
    await Promise.all([closeBrowser(), this.feedback.closeModals()]);
    const isShared = address.includes('/share/');
    if (!address || (isShared && address.startsWith(ownPages))) return;
    const target = address.replace('/share/', '/');
    this.logger.log(`APP OPENED WITH URL: ${maskAddress(target)}`, 'App Component: initDeepLinks() - appUrlOpen');
    keptLink.note(target);
    await this.links.consumeDynamicLink(target, false, isShared);
  }

  /**
   * Opens a link that was saved for the time after the sign-in. Waits until the user has signed in and is at the
   * tabs, since the link could interrupt the user on other pages.
   */
  private async openKeptLink(): Promise<void> {
    const changes$ = merge(this.store.key$('authenticated'), this.store.key$('first-steps'), this.pageChange$);
    await firstValueFrom(changes$.pipe(filter(() => this.isUserAmongTabs())));
    // Wait until all modals are closed. The app may be asking for the user's location. If this link were opened at
    // the same time, a "no" would be ignored, and the app would ask again.
    await this.feedback.modalsClosed();
    await this.startCity.askAfter(this.followKeptLink());
  }

  private async followKeptLink(): Promise<void> {
    const address = await keptLink.take(this.store.getObject('currentUser')?.id);
    if (address) await this.links.consumeDynamicLink(address, false, true);
  }

  private isUserAmongTabs(): boolean {
    const isIn = this.store.getKey('authenticated') && this.store.getKey('first-steps') === false;
    return !!isIn && this.isAmongTabs();
  }

  private readonly isAmongTabs = () => this.router.url.startsWith('/tabs/');

  /**
   * A guest may follow a link, and then choose to look around instead of signing in. This opens the link's page after
   * that choice, if guests may see the page.
   */
  private followGuests(): void {
    // If a link has started the app, the guest may tap "look around" just before the app receives the link:
    // `delay(0)` waits for the link.
    const lookAround$ = this.store.key$('looks-around').pipe(filter(Boolean), delay(0));
    const log = (error: unknown) => this.logger.error(error, 'followGuests - Incoming Links Service');
    lookAround$.pipe(exhaustMap(() => this.startCity.askAfter(this.showToGuest()).catch(log))).subscribe();
  }

  private async showToGuest(): Promise<void> {
    await firstValueFrom(this.pageChange$.pipe(startWith(null), filter(this.isAmongTabs)));
    await this.following;
    await this.links.openForGuest();
  }

  /**
   * Logs the address that started the app, but doesn't open it: `openedAddress$` emits the same address, and `listen`
   * opens it.
   */
  private async noteLaunch(): Promise<void> {
    const address = await launchAddress();
    if (!address || address.includes(signInReturn)) this.store.setKey('openedWithDynamiclink', false);
    if (address) {
      this.logger.log(`APP LAUNCH URL: ${maskAddress(address)}`, 'App Component: initDeepLinks() - getLaunchUrl');
    }
  }
}

/** Closes the in-app browser. If it isn't open, that fails, and the error is ignored. */
async function closeBrowser(): Promise<void> {
  await inAppBrowser.close().catch(() => undefined);
}
