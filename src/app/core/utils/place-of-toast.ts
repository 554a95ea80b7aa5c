import type { ToastOptions } from '@ionic/core/components';

interface Place {
  position: ToastOptions['position'];
  /** The distance from the bottom of the screen, or from the top of the phone's own bar there, as a CSS length. */
  lift?: string;
}

const bars = 'ion-tab-bar, ion-footer, ion-content.cover > footer';
/** The buttons of the welcome page and of a low sheet fill the lower part of the screen. */
const lowButtons = 'ion-content.cover, :is(.ios-slide-modal, .grow-shrink-modal) .ion-page';

/**
 * Returns the place for a toast, which must not cover any buttons: above the bar that contains them or, if they
 * aren't in a bar, at the top of the screen.
 */
export function placeOfToast(wanted: ToastOptions['position'] = 'bottom'): Place {
  if (wanted !== 'bottom') return { position: wanted };
  const holder = holderOfButtons();
  if (!holder) return { position: 'bottom' };
  if (holder.matches(lowButtons)) return { position: 'top' };
  // Ionic's own anchor would move the toast off the screen, together with a modal that is closing.
  const height = innerHeight - holder.getBoundingClientRect().top;
  return { position: 'bottom', lift: `calc(${height}px - var(--ion-safe-area-bottom, 0px))` };
}

/**
 * Returns the visible bar or page that contains the buttons. The last one is on top: in the document, modals come
 * after the page, and a page after the hidden one below it.
 */
function holderOfButtons(): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>(`${bars}, ${lowButtons}`)].findLast(
    (element) => element.offsetParent && (element.matches(lowButtons) || isInPlace(element)),
  );
}

/** Whether a bar is in its place. False while its modal slides in or out. */
const isInPlace = (bar: HTMLElement) => bar.getBoundingClientRect().bottom <= innerHeight + 1;
