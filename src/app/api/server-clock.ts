import { preferences } from 'app/core/device/preferences';

/** What a start without a connection goes by. */
interface LastAnswer {
  time: number;
  ahead: number;
}

const name = 'server-clock';
/** So much may pass before the time is saved again. */
const minute = 60_000;

/** By how many milliseconds the server's clock is ahead of the phone's. */
let ahead = 0;
/** The time at the last answer, and how long the app had been running by then. */
let last = { time: 0, runningFor: 0 };
let savedTime = 0;

void preferences.getJson<LastAnswer>(name, { time: 0, ahead: 0 }).then((saved) => {
  if (saved && !last.time) ahead = Math.max(saved.ahead, saved.time - Date.now());
});

/**
 * The time for what others see next to their own, and for what ends at a certain time: a phone's clock can be wrong by
 * hours, and set back at any moment. This one goes on.
 */
export function serverTime(): number {
  return Math.max(Date.now() + ahead, last.time + Math.floor(performance.now() - last.runningFor));
}

/** The time to sign a request with. */
export function signingTime(): string {
  return new Date(serverTime()).toISOString().replace(/[:-]|\.\d{3}/g, '');
}

/**
 * Takes the server's time from the `Date` header of an answer, which browsers hide unless the server exposes it. It is a
 * full second since the question was `askedAt`, by the phone's clock: that can be hours ago when the phone has slept.
 */
export function learnTime(date: string | null, askedAt = Date.now()): void {
  const earliest = Date.parse(date ?? '');
  if (!earliest) return;
  const latest = earliest + 1000 + Math.max(Date.now() - askedAt, 0);
  const time = Math.min(Math.max(serverTime(), earliest), latest);
  ahead = time - Date.now();
  last = { time, runningFor: performance.now() };
  if (Math.abs(time - savedTime) < minute) return;
  savedTime = time;
  void preferences.setJson(name, { time, ahead } satisfies LastAnswer);
}

/** Tells whether a request was refused for the time of its signature. Such a refusal names the server's time. */
export function isRefusedForTime(refusal = ''): boolean {
  if (!/^Signature (expired|not yet current)/.test(refusal)) return false;
  learnTime(refusal.replace(/.*\((\d{4})(\d\d)(\d\dT\d\d)(\d\d)(\d\dZ).*/, '$1-$2-$3:$4:$5'));
  return true;
}
