import type { Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { fromEvent, map, startWith } from 'rxjs';

/**
 * Returns a signal with the height of a card in pixels. It changes with the window's size, for example when the phone
 * is turned.
 */
export function injectCardHeight(): Signal<number> {
  const sizes = fromEvent(window, 'resize').pipe(startWith(null));
  return toSignal(sizes.pipe(map(() => cardHeight(innerWidth, innerHeight))), { requireSync: true });
}

/**
 * Height in pixels of everything around the cards: the header, the tab bar and the floating buttons. It grows with
 * the user's text size.
 */
const around = () => 230 + 30 * textScale();

/**
 * Returns a height in pixels at which the first card ends above the floating buttons, even on a small phone. On a
 * phone held sideways, at least the card's name is visible.
 */
function cardHeight(screenWidth: number, screenHeight: number): number {
  if (screenWidth > screenHeight && screenHeight <= 480) return 176;
  return Math.min(450, Math.max(270, screenHeight - around()));
}

/** The user's text size relative to the default: 2 means twice as large. */
function textScale(): number {
  return parseFloat(getComputedStyle(document.documentElement).fontSize) / 16;
}
