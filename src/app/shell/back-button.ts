import { beforeGoingBack } from 'app/core/device/browser-history';
import { closeOverlayOnTop } from 'app/core/utils/overlay-on-top';

/**
 * The way back first closes what lies on top of the page. On a phone the screen kit sees to most of that;
 * in a browser the page would change beneath it.
 */
export function closeOverlaysOnBack(): void {
  beforeGoingBack(closeOverlayOnTop);
}
