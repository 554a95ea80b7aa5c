import { ElementRef, inject } from '@angular/core';

/**
 * Closes the modal that the component is in, whatever has come to lie on top of it meanwhile. False when it closes
 * already: a double tap is one.
 */
export function injectClose() {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return async (answer?: unknown) => (await host.closest('ion-modal')?.dismiss(answer)) ?? false;
}
