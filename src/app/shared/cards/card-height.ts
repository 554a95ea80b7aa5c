import type { Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { fromEvent, map, startWith } from 'rxjs';

/** How high a card is, in pixels; it changes when the phone is turned. */
export function injectCardHeight(): Signal<number> {
  const sizes = fromEvent(window, 'resize').pipe(startWith(null));
  return toSignal(sizes.pipe(map(() => cardHeight(innerWidth, innerHeight))), { requireSync: true });
}

/** The first card's name is in sight above the floating buttons, on a small phone and on one held sideways, too. */
function cardHeight(screenWidth: number, screenHeight: number): number {
  if (screenWidth > screenHeight && screenHeight <= 480) return 176;
  return screenWidth < 360 ? 350 : 450;
}
