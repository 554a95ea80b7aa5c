import type { ToastOptions } from '@ionic/core/components';

type Place = Pick<ToastOptions, 'position' | 'positionAnchor' | 'htmlAttributes'>;

const bars = 'ion-tab-bar, ion-footer, ion-content.cover > footer';
/** The buttons of the welcome page and of a low sheet fill the lower part of the screen. */
const lowButtons = 'ion-content.cover, :is(.ios-slide-modal, .grow-shrink-modal) .ion-page';

/** A toast leaves the buttons free: it stands above the bar that holds them, or at the top where there is none. */
export function placeOfToast(wanted: ToastOptions['position'] = 'bottom'): Place {
  if (wanted !== 'bottom') return { position: wanted };
  const holder = lastOnView(`${bars}, ${lowButtons}`);
  if (holder?.matches(lowButtons)) return { position: 'top' };
  return { position: 'bottom', ...(holder && { positionAnchor: holder, htmlAttributes: { 'data-above-bar': '' } }) };
}

/** Modals come after the page, and a page after the one below it, which is hidden. */
function lastOnView(selector: string): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>(selector)].findLast(({ offsetParent }) => offsetParent);
}
