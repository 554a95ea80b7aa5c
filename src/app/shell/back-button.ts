import { beforeGoingBack } from 'app/core/device/browser-history';

/**
 * The way back first closes what lies on top of the page. On a phone the screen kit sees to that;
 * in a browser the page would change beneath it.
 */
export function closeOverlaysOnBack(): void {
  beforeGoingBack(() => {
    const overlay = overlayOnTop();
    if (overlay?.backdropDismiss) void overlay.dismiss(undefined, 'backdrop');
    return !!overlay;
  });
}

/** The modal, the question or the notice that holds the user's attention; not one that is closing. */
export function overlayOnTop(): Overlay | undefined {
  const overlays = document.querySelectorAll<Overlay>('ion-modal, ion-alert, ion-loading');
  return [...overlays].findLast(({ presented }) => presented);
}

type Overlay = (HTMLIonModalElement | HTMLIonAlertElement | HTMLIonLoadingElement) & { presented: boolean };
