import { fromEvent, merge } from 'rxjs';

const overlays = 'ion-modal, ion-action-sheet, ion-alert, ion-loading';

const overlayEvents = (event: string) =>
  merge(...['Modal', 'ActionSheet', 'Alert', 'Loading'].map((overlay) => fromEvent(document, `ion${overlay}${event}`)));

export const overlayOpens$ = overlayEvents('WillPresent');
export const overlayCloses$ = overlayEvents('WillDismiss');
export const overlayClosed$ = overlayEvents('DidDismiss');

/**
 * Closes the top overlay, such as a modal or an alert, if the user may cancel it. Returns false if no overlay is open.
 */
export function closeOverlayOnTop(): boolean {
  const onTop = overlayOnTop();
  if (onTop?.backdropDismiss) void onTop.dismiss(undefined, 'backdrop');
  else if (onTop && canBeRefused(onTop)) void onTop.dismiss(undefined, 'cancel');
  return !!onTop;
}

/**
 * Lets the Escape key cancel an alert, as the back button does. Ionic itself handles the key only for overlays that
 * also close after a tap outside.
 */
export function refuseOnEscape(): void {
  document.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape' && overlayOnTop()?.backdropDismiss === false) closeOverlayOnTop();
  });
}

/**
 * Makes the page visible to screen readers again once all overlays are closed. Ionic hides the page from screen readers
 * while an overlay is open, and leaves it hidden if two overlays close at the same time.
 */
export function revealPageAfterOverlays(): void {
  overlayClosed$.subscribe(() => {
    if (overlayOnTop()) return;
    document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  });
}

/** Whether an overlay covers the page, or the modal, that contains the element. */
export function isCovered(element: Element): boolean {
  const onTop = overlayOnTop();
  return !!onTop && !onTop.contains(element);
}

export const isInOverlay = (element: Element) => !!element.closest(overlays);

/** Whether any overlay exists, even if it is still opening or already closing. */
export const isOverlayThere = () => !!document.querySelector(overlays);

/** Returns the top overlay, or undefined if none is open. */
export function overlayOnTop(): Overlay | undefined {
  return [...document.querySelectorAll<Overlay>(overlays)].findLast(({ presented }) => presented);
}

/**
 * Whether the back button may cancel an overlay. The overlay must have a cancel button. It must not have a text field,
 * since the user's input would be lost.
 */
function canBeRefused(overlay: Overlay): boolean {
  return !!overlay.querySelector('.alert-button-role-cancel') && !overlay.querySelector('input, textarea');
}

type Overlay = (HTMLIonModalElement | HTMLIonActionSheetElement | HTMLIonAlertElement | HTMLIonLoadingElement) & {
  /** False once the overlay is closing. */
  presented: boolean;
};
