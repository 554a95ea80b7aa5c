import { NavigationStart, type Router } from '@angular/router';
import type { NavController } from '@ionic/angular/nav-controller';
import type { Platform } from '@ionic/angular/platform';
import { closeBeforeGoingBack, holdBackButton } from 'app/core/device/browser-history';
import { isRendered } from 'app/core/is-rendered';
import { closeOverlayOnTop, overlayCloses$, overlayOnTop, overlayOpens$ } from 'app/core/utils/overlay-on-top';
import { merge } from 'rxjs';

/**
 * Lower than the priority of modals and alerts, which close first. Higher than that of Ionic's own handler, which
 * goes to the previous page.
 */
const backButtonPriority = 10;

/**
 * Makes the back button close an open modal or other overlay first. On a phone, Ionic does most of that. In a
 * browser, the previous page would open behind the overlay.
 */
export function closeOverlaysOnBack(router: Router): void {
  closeBeforeGoingBack(() => !!overlayOnTop(), closeOverlayOnTop);
  merge(overlayOpens$, overlayCloses$, router.events).subscribe(holdBackButton);
}

/**
 * Adapts Ionic to steps through the browser's history. Keeps the navigation stack: otherwise Ionic would replace the
 * current page, and forget the pages below it. Doesn't animate a step that the browser has animated itself, as Safari
 * does when the user swipes back.
 */
export function followBrowserSteps(router: Router, navigation: NavController): void {
  let isAnimated = false;
  addEventListener('popstate', (step) => (isAnimated = step.hasUAVisualTransition));
  router.events.subscribe((event) => {
    if (!(event instanceof NavigationStart) || event.navigationTrigger !== 'popstate') return;
    router.currentNavigation()!.extras.replaceUrl = false;
    if (isAnimated) navigation['guessAnimation'] = undefined;
  });
}

/**
 * Handles Android's back button: closes the topmost overlay, or else goes to the previous page. On the welcome page and
 * the Discover tab, the button only closes overlays.
 */
export function handleBackButton(platform: Platform, navigation: NavController): void {
  platform.backButton.subscribeWithPriority(backButtonPriority, () => {
    if (!closeOverlayOnTop() && !/welcome|splash|discover/.test(location.href)) void goToPreviousPage(navigation);
  });
}

/**
 * Goes to the previous page. If the app was opened with this page, there is no previous page: then clicks the page's
 * own back button. On a tab without a back button, opens the first tab.
 */
async function goToPreviousPage(navigation: NavController): Promise<void> {
  if (await navigation.pop()) return;
  const buttons = [...document.querySelectorAll('ion-back-button')];
  const button = buttons.findLast(isRendered);
  if (button) button.click();
  else if (location.pathname.startsWith('/tabs/')) await navigation.navigateRoot('tabs/tabs/discover');
}
