/*
 * Decides where an address leads: nowhere, to the browser, to the welcome page or to a screen of
 * the app. `consumeDynamicLink` is the entry and catches what the steps below it throw, so callers
 * needn't await it. The store key 'openedWithDynamiclink' is set to true when a screen is opened
 * and to false when a link is ignored.
 */
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { isProviderAnswer } from 'app/auth/sign-in/provider-answer';
import { welcomePage } from 'app/core/device/welcome-page';
import { firstNotNull } from 'app/core/first-not-null';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { isOwnAddress, needsUser, targetOf } from './incoming-link';

/** Leads incoming links and scanned codes to their screens; those that open a modal are still to come. */
@Injectable({ providedIn: 'root' })
export class RouterService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);

  async consumeDynamicLink(address: string, fromScanner = false, _fromDynamicLink = false): Promise<void> {
    try {
      if (address && !address.includes('dismiss=1&is_weak_match')) await this.follow(address);
      else this.ignore(fromScanner);
    } catch (error) {
      this.logger.error(error, 'consumeDynamicLink - DEEP LINK SERVICE');
    }
  }

  private ignore(fromScanner: boolean): void {
    this.store.setKey('openedWithDynamiclink', false);
    // A scanned code without a usable link leaves the scan page again.
    if (fromScanner) this.navigation.back();
  }

  private async follow(address: string): Promise<void> {
    const signedIn = await firstNotNull(this.store.key$('authenticated'));
    // Checked before the address is sorted into own or foreign, so `needsUser` gets foreign
    // addresses, too.
    if (!signedIn && needsUser(address)) {
      await this.feedback.showToast('Welcome Zododu! You must be logged in to access that page', { duration: 5000 });
      return;
    }
    if (!isOwnAddress(address)) {
      await this.links.openBrowser(address);
      return;
    }
    const { path, queryParams } = targetOf(address);
    const query = new URLSearchParams(queryParams);
    // The welcome page completes the sign-in when it is opened anew.
    if (isProviderAnswer(query)) location.href = `${welcomePage}?${query}`;
    else if (path[0]) await this.open(path, queryParams);
    else this.ignore(false);
  }

  /** Opens the screen over the tabs, unless it is the one on view. */
  private async open(path: string[], queryParams: object): Promise<void> {
    this.store.setKey('openedWithDynamiclink', true);
    // The path ['events', '7'] is looked for as '/events/7' anywhere in the current URL. The key
    // above is set even if nothing has to be opened.
    if (this.router.url.includes(`/${path.join('/')}`)) return;
    // The tabs become the root first, so that going back from the opened screen leads to them.
    // Without animation, this step doesn't show as a separate move.
    await this.navigation.navigateRoot('tabs', { animated: false });
    await this.navigation.navigateForward(path, { queryParams });
  }
}
