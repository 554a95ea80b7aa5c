import type { ToastOptions } from '@ionic/core/components';

interface Place {
  position: ToastOptions['position'];
  /**
   * The distance between the toast and the bottom of the screen, as a CSS length. The height of the phone's navigation
   * bar is already subtracted.
   */
  lift?: string;
}

const bars = 'ion-tab-bar, ion-footer, ion-content.cover > footer';
/** Matches the welcome page and bottom sheets, whose buttons fill the lower part of the screen. */
const lowButtons = 'ion-content.cover, :is(.ios-slide-modal, .grow-shrink-modal) .ion-page';

/**
 * Returns a position at which the toast covers no buttons: above the bar at the bottom of the screen or, if the buttons
 * aren't in a bar, at the top of the screen.
 */
export function placeOfToast(wanted: ToastOptions['position'] = 'bottom'): Place {
  if (wanted !== 'bottom') return { position: wanted };
  const holder = holderOfButtons();
  if (!holder) return { position: 'bottom' };
  if (holder.matches(lowButtons)) return { position: 'top' };
  // Don't use Ionic's `positionAnchor`: if the bar belongs to a modal that is closing, the toast would leave the screen
  // together with the modal.
  const height = innerHeight - holder.getBoundingClientRect().top;
  return { position: 'bottom', lift: `calc(${height}px - var(--ion-safe-area-bottom, 0px))` };
}

/**
 * Returns the bar, page or bottom sheet whose buttons a toast could cover. If there are several, returns the one on
 * top, which comes last in the document.
 */
function holderOfButtons(): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>(`${bars}, ${lowButtons}`)].findLast(
    (element) => element.offsetParent && (element.matches(lowButtons) || isInPlace(element)),
  );
}

/** Whether a bar is at its final position. False while the bar's modal slides in or out. */
const isInPlace = (bar: HTMLElement) => bar.getBoundingClientRect().bottom <= innerHeight + 1;
