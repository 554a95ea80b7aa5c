import { Injectable, inject } from '@angular/core';
import { maskAddress } from 'app/core/analytics/mask-address';
import { launchAddress, openedAddress$ } from 'app/core/device/app';
import { inAppBrowser } from 'app/core/device/in-app-browser';
import { DynamicLinks } from 'app/core/dynamic-links/dynamic-links';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RouterService } from 'app/notifications/router.service';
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
  private readonly dynamicLinks = inject(DynamicLinks);

  listen(): void {
    void this.noteLaunch();

    this.dynamicLinks.opened$.subscribe(async (address) => {
      await closeBrowser();
      if (!address.includes(ownPages)) this.open(address.replace('/share/', '/'), true);
    });

    openedAddress$.subscribe(async (address) => {
      await closeBrowser();
      // Shared links are taken above.
      if (address && !address.includes('/share/')) this.open(address);
    });
  }

  /** The address itself comes again as an opened one. */
  private async noteLaunch(): Promise<void> {
    const address = await launchAddress();
    if (!address || address.includes(signInReturn)) this.store.setKey('openedWithDynamiclink', false);
    if (address) {
      this.logger.log(`APP LAUNCH URL: ${maskAddress(address)}`, 'App Component: initDeepLinks() - getLaunchUrl');
    }
  }

  private open(address: string, fromDynamicLink = false): void {
    void this.feedback.closeModal();
    this.logger.log(`APP OPENED WITH URL: ${maskAddress(address)}`, 'App Component: initDeepLinks() - appUrlOpen');
    void this.router.consumeDynamicLink(address, false, fromDynamicLink);
  }
}

/** Fails when no page is open in it. */
async function closeBrowser(): Promise<void> {
  await inAppBrowser.close().catch(() => undefined);
}
