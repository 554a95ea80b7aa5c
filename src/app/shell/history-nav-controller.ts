import { Injectable, inject } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, Router } from '@angular/router';
import { NavController, type NavigationOptions } from '@ionic/angular/nav-controller';
import { browserHistory } from 'app/core/device/browser-history';
import { filter, firstValueFrom } from 'rxjs';

const ends = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

/**
 * Steps back in the browser's history where it can, and otherwise takes the place of the page that is left: the browser's
 * back button shall not return there.
 */
@Injectable()
export class HistoryNavController extends NavController {
  private readonly pages = inject(Router);

  /** A page within a tab lies over the tab's first one, wherever the user comes from: every way back leads there. */
  override async navigateForward(url: Parameters<NavController['navigateForward']>[0], options?: NavigationOptions) {
    const tab = /^\/?(tabs\/tabs\/[^/]+)\//.exec([url].flat().join('/'))?.[1];
    const isBeneath =
      !tab || location.pathname.startsWith(`/${tab}`) || (await this.navigateRoot(tab, { animated: false }));
    // Else the user has gone elsewhere meanwhile.
    return isBeneath && super.navigateForward(url, options);
  }

  override async navigateBack(url: Parameters<NavController['navigateBack']>[0], options: NavigationOptions = {}) {
    const { href } = new URL(String(url), document.baseURI);
    // The second tap of a double tap; its direction would be left for the next navigation.
    const from = location.href;
    if (href === from) return false;
    const before = browserHistory?.entries()[(browserHistory.currentEntry?.index ?? 0) - 1];
    // A step to what the browser had loaded before would start the app anew, and take its toasts along.
    const isStep = before?.sameDocument && !!before.url && withoutQuery(before.url) === withoutQuery(href);
    const inPlace = { replaceUrl: true, ...options };
    if (!isStep) return super.navigateBack(url, inPlace);
    this.setDirection('back', options.animated, options.animationDirection, options.animation);
    const arrived = firstValueFrom(this.pages.events.pipe(filter((event) => ends.some((End) => event instanceof End))));
    try {
      const { committed, finished } = browserHistory!.traverseTo(before.key);
      await Promise.all([committed, finished]);
      await arrived;
      return true;
    } catch {
      // What lies over the page has held it; else the user has gone elsewhere meanwhile.
      return location.href === from && super.navigateBack(url, inPlace);
    }
  }
}

/** A page is the same one, whatever the link to it has asked for. */
const withoutQuery = (address: string) => address.split('?')[0];
