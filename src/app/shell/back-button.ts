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

/** Who uses the keyboard comes back to a page where they left it. */
export function keepFocusBeneath(): void {
  const left = new WeakMap<EventTarget, HTMLElement>();
  let leaving: HTMLElement | undefined;
  document.addEventListener(
    'ionViewWillLeave',
    ({ target: page }) => {
      leaving = page as HTMLElement;
      const focused = focusedIn(leaving);
      // A phone would show its keyboard again for a field.
      if (focused?.matches(':focus-visible:not(input, textarea)')) left.set(page!, focused);
      else left.delete(page!);
    },
    { capture: true },
  );
  document.addEventListener(
    'ionViewDidEnter',
    ({ target: page }) => {
      const { activeElement, body } = document;
      // The button that led back may still have the focus.
      if (activeElement === body || leaving?.contains(activeElement)) left.get(page!)?.focus({ preventScroll: true });
    },
    { capture: true },
  );
}

function focusedIn(page: HTMLElement): HTMLElement | null {
  let focused = document.activeElement;
  if (!page.contains(focused)) return null;
  while (focused?.shadowRoot?.activeElement) focused = focused.shadowRoot.activeElement;
  return focused as HTMLElement;
}
