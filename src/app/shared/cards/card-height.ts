import type { Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { fromEvent, map, startWith } from 'rxjs';

/** How high a card is, in pixels; it changes when the phone is turned. */
export function injectCardHeight(): Signal<number> {
  const sizes = fromEvent(window, 'resize').pipe(startWith(null));
  return toSignal(sizes.pipe(map(() => cardHeight(innerWidth, innerHeight))), { requireSync: true });
}

/** What stands above the cards, the tabs and the floating buttons. Some of it grows with the size of text. */
const around = () => 230 + 30 * textScale();

/** The first card ends above the floating buttons on a small phone, too. On one held sideways its name is in sight. */
function cardHeight(screenWidth: number, screenHeight: number): number {
  if (screenWidth > screenHeight && screenHeight <= 480) return 176;
  return Math.min(450, Math.max(270, screenHeight - around()));
}

/** 2 for a user who has set the phone to text of twice the size. */
function textScale(): number {
  return parseFloat(getComputedStyle(document.documentElement).fontSize) / 16;
}
