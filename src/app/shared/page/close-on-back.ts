import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Platform } from '@ionic/angular/platform';
import { closeBeforeGoingBack } from 'app/core/device/browser-history';

/** While `isOpen` returns true, the back button of the phone or browser calls `close` instead of leaving the page. */
export function closeOnBack(isOpen: () => boolean, close: () => void): void {
  const backButton = inject(Platform).backButton.pipe(takeUntilDestroyed());
  backButton.subscribe(({ register }) => isOpen() && register(20, close));

  inject(DestroyRef).onDestroy(closeBeforeGoingBack(isOpen, close));
}
