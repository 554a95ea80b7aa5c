/**
 * The way back first closes what lies on top of the page. On a phone, Ionic sees to that; in a browser
 * the page would change beneath it.
 */
export function closeOverlaysOnBack(): void {
  // Not every browser has it.
  (globalThis as Partial<typeof globalThis>).navigation?.addEventListener('navigate', (event) => {
    const overlay = overlayOnTop();
    if (!overlay || event.navigationType !== 'traverse' || !event.cancelable) return;
    event.preventDefault();
    if (overlay.backdropDismiss) void overlay.dismiss(undefined, 'backdrop');
  });
}

/** The modal, the question or the notice that holds the user's attention. */
export function overlayOnTop(): Overlay | undefined {
  return [...document.querySelectorAll<Overlay>('ion-modal, ion-alert, ion-loading')].at(-1);
}

type Overlay = HTMLIonModalElement | HTMLIonAlertElement | HTMLIonLoadingElement;
