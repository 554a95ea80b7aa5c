import { ElementRef, inject } from '@angular/core';

/**
 * Returns a function that closes the modal around this component, even if another modal has opened on top of it. The
 * function resolves to false if the modal is already closing, as on a double tap.
 */
export function injectClose() {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return async (answer?: unknown) => (await host.closest('ion-modal')?.dismiss(answer)) ?? false;
}
