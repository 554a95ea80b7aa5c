import type { ToastOptions } from '@ionic/core/components';

type Place = Pick<ToastOptions, 'position' | 'positionAnchor' | 'htmlAttributes'>;

/**
 * A toast leaves the buttons free: it stands above the bar that holds them, the tabs' or that of a page or a modal. On the
 * welcome page, which has no bar, they fill the lower half, and it stands at the top.
 */
export function placeOfToast(wanted: ToastOptions['position'] = 'bottom'): Place {
  if (wanted !== 'bottom') return { position: wanted };
  const bar = lastOnView('ion-tab-bar, ion-footer, ion-content.cover > footer');
  if (bar) return { position: 'bottom', positionAnchor: bar, htmlAttributes: { 'data-above-bar': '' } };
  return { position: lastOnView('ion-content.cover') ? 'top' : 'bottom' };
}

/** Modals come after the page, and a page after the one below it, which is hidden. */
function lastOnView(selector: string): HTMLElement | undefined {
  return [...document.querySelectorAll<HTMLElement>(selector)].findLast(({ offsetParent }) => offsetParent);
}
