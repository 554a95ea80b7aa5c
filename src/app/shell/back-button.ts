import { NavigationStart, type Router } from '@angular/router';
import type { NavController } from '@ionic/angular/nav-controller';
import type { Platform } from '@ionic/angular/platform';
import { beforeGoingBack } from 'app/core/device/browser-history';
import { isRendered } from 'app/core/is-rendered';
import { closeOverlayOnTop } from 'app/core/utils/overlay-on-top';

/** Below the priority of modals and alerts, above that of the kit's own way back to the previous page. */
const backButtonPriority = 10;

/**
 * The way back first closes what lies on top of the page. On a phone the screen kit sees to most of that;
 * in a browser the page would change beneath it.
 */
export function closeOverlaysOnBack(): void {
  beforeGoingBack(closeOverlayOnTop);
}

/** The kit takes a step through the browser's history for a replaced page, and would forget the pages beneath. */
export function preservePagesBeneath(router: Router): void {
  router.events.subscribe((event) => {
    const isStep = event instanceof NavigationStart && event.navigationTrigger === 'popstate';
    if (isStep) router.currentNavigation()!.extras.replaceUrl = false;
  });
}

/** Handles Android's back button. It does nothing on the first pages, since no page comes before them. */
export function handleBackButton(platform: Platform, navigation: NavController): void {
  platform.backButton.subscribeWithPriority(backButtonPriority, () => {
    if (!closeOverlayOnTop() && !/welcome|splash|discover/.test(location.href)) void goToPreviousPage(navigation);
  });
}

/** If the app was opened at this page, follows the page's own back button. A tab without one leads to the first tab. */
async function goToPreviousPage(navigation: NavController): Promise<void> {
  if (await navigation.pop()) return;
  const buttons = [...document.querySelectorAll('ion-back-button')];
  const button = buttons.findLast(isRendered);
  if (button) button.click();
  else if (location.pathname.startsWith('/tabs/')) await navigation.navigateRoot('tabs/tabs/discover');
}
