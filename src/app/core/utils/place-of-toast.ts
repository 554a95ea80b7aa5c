import type { ToastOptions } from '@ionic/core/components';

interface Place {
  position: ToastOptions['position'];
  /** How far above the lower edge of the screen, and of the phone's own bar. */
  lift?: string;
}

const bars = 'ion-tab-bar, ion-footer, ion-content.cover > footer';
/** The buttons of the welcome page and of a low sheet fill the lower part of the screen. */
const lowButtons = 'ion-content.cover, :is(.ios-slide-modal, .grow-shrink-modal) .ion-page';

/** A toast leaves the buttons free: it stands above the bar that holds them, or at the top where there is none. */
export function placeOfToast(wanted: ToastOptions['position'] = 'bottom'): Place {
  if (wanted !== 'bottom') return { position: wanted };
  const holder = holderOfButtons();
  if (!holder) return { position: 'bottom' };
  if (holder.matches(lowButtons)) return { position: 'top' };
  // The kit's own anchor would lead the toast off the screen, after a modal that slides away.
  const height = innerHeight - holder.getBoundingClientRect().top;
  return { position: 'bottom', lift: `calc(${height}px - var(--ion-safe-area-bottom, 0px))` };
}

/** Modals come after the page, and a page after the one below it, which is hidden. */
function holderOfButtons(): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>(`${bars}, ${lowButtons}`)].findLast(
    (element) => element.offsetParent && (element.matches(lowButtons) || isInPlace(element)),
  );
}

/** False for the bar of a modal that slides in or out. */
const isInPlace = (bar: HTMLElement) => bar.getBoundingClientRect().bottom <= innerHeight + 1;
