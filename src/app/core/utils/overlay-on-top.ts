import { fromEvent, merge } from 'rxjs';

const overlays = 'ion-modal, ion-action-sheet, ion-alert, ion-loading';

export const overlayClosed$ = merge(
  ...['Modal', 'ActionSheet', 'Alert', 'Loading'].map((overlay) => fromEvent(document, `ion${overlay}DidDismiss`)),
);

/** Closes the modal, the choice or the question that holds the user's attention, if it may go. Tells whether there is one. */
export function closeOverlayOnTop(): boolean {
  const onTop = overlayOnTop();
  if (onTop?.backdropDismiss) void onTop.dismiss(undefined, 'backdrop');
  else if (onTop && canBeRefused(onTop)) void onTop.dismiss(undefined, 'cancel');
  return !!onTop;
}

/** The Escape key refuses a question as the way back does. What a tap beside it closes, the screen kit closes itself. */
export function refuseOnEscape(): void {
  document.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape' && overlayOnTop()?.backdropDismiss === false) closeOverlayOnTop();
  });
}

/**
 * Beneath an overlay the screen kit hides the page from screen readers, and would leave it hidden after two overlays
 * that close at the same time.
 */
export function revealPageAfterOverlays(): void {
  overlayClosed$.subscribe(() => {
    if (overlayOnTop()) return;
    document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
    document.body.classList.remove('backdrop-no-scroll');
  });
}

/** Whether something lies above the page, or above the modal, that an element is in. */
export function isCovered(element: Element): boolean {
  const onTop = overlayOnTop();
  return !!onTop && !onTop.contains(element);
}

export const isInOverlay = (element: Element) => !!element.closest(overlays);

/** Whether something lies above the page, also while it comes or goes. */
export const isOverlayThere = () => !!document.querySelector(overlays);

/** What holds the user's attention above the page. */
export function overlayOnTop(): Overlay | undefined {
  return [...document.querySelectorAll<Overlay>(overlays)].findLast(({ presented }) => presented);
}

/** The way back is a no, but not where it would throw away what the user has typed. */
function canBeRefused(overlay: Overlay): boolean {
  return !!overlay.querySelector('.alert-button-role-cancel') && !overlay.querySelector('input, textarea');
}

type Overlay = (HTMLIonModalElement | HTMLIonActionSheetElement | HTMLIonAlertElement | HTMLIonLoadingElement) & {
  /** False once the overlay is closing. */
  presented: boolean;
};
