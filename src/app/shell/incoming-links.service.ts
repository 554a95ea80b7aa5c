import { Injectable, inject } from '@angular/core';
import { maskAddress } from 'app/core/analytics/mask-address';
import { launchAddress, openedAddress$ } from 'app/core/device/app';
import { inAppBrowser } from 'app/core/device/in-app-browser';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RouterService } from 'app/notifications/links/router.service';
import { environment } from 'environments/environment';

const signInReturn = 'com.app.zelk://welcome/?code';
const ownPages = new URL(environment.appWindowUrls.ios).protocol;

/** Leads the addresses that open the app to their screens. */
@Injectable({ providedIn: 'root' })
export class IncomingLinksService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly router = inject(RouterService);

  listen(): void {
    void this.noteLaunch();
    openedAddress$.subscribe((address) => void this.open(address));
  }

  /** Another app hands the address over. */
  async open(address: string): Promise<void> {
    // What the address leads to would open beneath the browser and the modals.
    await Promise.all([closeBrowser(), this.feedback.closeModals()]);
    const isShared = address.includes('/share/');
    if (!address || (isShared && address.startsWith(ownPages))) return;
    const target = address.replace('/share/', '/');
    this.logger.log(`APP OPENED WITH URL: ${maskAddress(target)}`, 'App Component: initDeepLinks() - appUrlOpen');
    await this.router.consumeDynamicLink(target, false, isShared);
  }

  /** Leads nowhere: the address that started the app comes again as an opened one. */
  private async noteLaunch(): Promise<void> {
    const address = await launchAddress();
    if (!address || address.includes(signInReturn)) this.store.setKey('openedWithDynamiclink', false);
    if (address) {
      this.logger.log(`APP LAUNCH URL: ${maskAddress(address)}`, 'App Component: initDeepLinks() - getLaunchUrl');
    }
  }
}

/** The in-app browser refuses when no page is open in it. */
async function closeBrowser(): Promise<void> {
  await inAppBrowser.close().catch(() => undefined);
}
