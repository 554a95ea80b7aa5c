import { Injectable, inject } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationSkipped, Router } from '@angular/router';
import { NavController, type NavigationOptions } from '@ionic/angular/nav-controller';
import { browserHistory, closeOpened } from 'app/core/device/browser-history';
import { pathOnView } from 'app/core/kept-link';
import { filter, firstValueFrom } from 'rxjs';

const ends = [NavigationEnd, NavigationCancel, NavigationError, NavigationSkipped];

/**
 * Makes `navigateBack` a step back in the browser's history if the previous entry is the page to open. Otherwise, the
 * opened page replaces the current entry, so that the browser's back button doesn't return to the page that the user
 * has left.
 */
@Injectable()
export class HistoryNavController extends NavController {
  private readonly pages = inject(Router);

  /**
   * If the current page is one that leads to signing in, or a step of the onboarding, replaces it in the browser's
   * history: the user can't open it again, so the back button would only lead forward again.
   */
  override navigateRoot(url: Parameters<NavController['navigateRoot']>[0], options?: NavigationOptions) {
    return super.navigateRoot(url, { replaceUrl: !pathOnView(), ...options });
  }

  /**
   * Opens a page within a tab on top of the tab's first page, wherever the user comes from. So the back button always
   * leads to that first page.
   */
  override async navigateForward(url: Parameters<NavController['navigateForward']>[0], options?: NavigationOptions) {
    const tab = /^\/?(tabs\/tabs\/[^/]+)\//.exec([url].flat().join('/'))?.[1];
    const isBeneath =
      !tab || location.pathname.startsWith(`/${tab}`) || (await this.navigateRoot(tab, { animated: false }));
    // If the tab's first page didn't open, the user has gone elsewhere in the meantime: then don't open `url`.
    return isBeneath && super.navigateForward(url, options);
  }

  override async navigateBack(url: Parameters<NavController['navigateBack']>[0], options: NavigationOptions = {}) {
    const { href } = new URL(String(url), document.baseURI);
    // On a double tap on a back button, the first tap has already opened the page. Don't pass the second tap to Ionic,
    // which would then treat the next navigation as a step back.
    const from = location.href;
    if (href === from) return false;
    const before = browserHistory?.entries()[(browserHistory.currentEntry?.index ?? 0) - 1];
    // If the previous entry is from before the app was loaded, going back would reload the app, and visible toasts
    // would be lost.
    const isStep = before?.sameDocument && !!before.url && withoutQuery(before.url) === withoutQuery(href);
    const inPlace = { replaceUrl: true, ...options };
    // While something is open, a step back would only close it.
    if (!isStep || closeOpened()) return super.navigateBack(url, inPlace);
    this.setDirection('back', options.animated, options.animationDirection, options.animation);
    const arrived = firstValueFrom(this.pages.events.pipe(filter((event) => ends.some((End) => event instanceof End))));
    try {
      const { committed, finished } = browserHistory!.traverseTo(before.key);
      await Promise.all([committed, finished]);
      await arrived;
      return true;
    } catch {
      // The step back has failed. If the URL is still the same, an overlay that has just opened has prevented the step:
      // open the page by a normal navigation. Otherwise, the user has already opened another page: do nothing.
      return location.href === from && super.navigateBack(url, inPlace);
    }
  }
}

/** Addresses that differ only in their query parameters belong to the same page. */
const withoutQuery = (address: string) => address.split('?')[0];
