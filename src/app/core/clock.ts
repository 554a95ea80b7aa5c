import { signal } from '@angular/core';
import { serverTime } from 'app/api/server-clock';

const minute = 60_000;
/**
 * In ms. The app updates the time slightly after each full minute. A timer may fire too early, and a venue that opens
 * at this minute would then still appear closed.
 */
const justAfter = 50;

const ticks = signal(0);
let nextTick: ReturnType<typeof setTimeout> | undefined;

/**
 * Returns the current time. Signals and templates that use it update at each full minute while the app is visible,
 * and when the user returns to the app.
 */
export function now(): Date {
  ticks();
  return new Date();
}

/**
 * Like `now`, but returns the server's time. Use it for offers and everything else that expires, since users can set
 * the phone's clock back.
 */
export function serverNow(): Date {
  ticks();
  return new Date(serverTime());
}

function tick(): void {
  ticks.update((count) => count + 1);
  clearTimeout(nextTick);
  if (!document.hidden) nextTick = setTimeout(tick, minute - (Date.now() % minute) + justAfter);
}

document.addEventListener('visibilitychange', tick);
tick();
