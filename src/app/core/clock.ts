import { signal } from '@angular/core';
import { serverTime } from 'app/api/server-clock';

const minute = 60_000;
/** In ms after a full minute, so that a timer that goes off early doesn't miss hours that begin with it. */
const justAfter = 50;

const ticks = signal(0);
let nextTick: ReturnType<typeof setTimeout> | undefined;

/** The time. What shows it is drawn anew with each full minute on view, and when the user comes back to the app. */
export function now(): Date {
  ticks();
  return new Date();
}

/** As `now`, for what can be used only at certain times: setting the phone's clock changes nothing. */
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
