import { NavigationStart, type Router } from '@angular/router';
import { beforeGoingBack } from 'app/core/device/browser-history';
import { closeOverlayOnTop } from 'app/core/utils/overlay-on-top';

/**
 * The way back first closes what lies on top of the page. On a phone the screen kit sees to most of that;
 * in a browser the page would change beneath it.
 */
export function closeOverlaysOnBack(): void {
  beforeGoingBack(closeOverlayOnTop);
}

/** The kit takes a step through the browser's history for a replaced page, and would forget the pages beneath. */
export function keepPagesBeneath(router: Router): void {
  router.events.subscribe((event) => {
    const isStep = event instanceof NavigationStart && event.navigationTrigger === 'popstate';
    if (isStep) router.currentNavigation()!.extras.replaceUrl = false;
  });
}
