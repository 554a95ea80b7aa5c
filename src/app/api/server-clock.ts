import { preferences } from 'app/core/device/preferences';

/** The last known server time, saved for a start without a connection. Both values are in ms. */
interface LastAnswer {
  time: number;
  ahead: number;
}

const name = 'server-clock';
/** In ms. The time is saved at most once a minute. */
const minute = 60_000;

/** By how many milliseconds the server's clock is ahead of the phone's. */
let ahead = 0;
/** The server's time at the last response, and how long the app had been running by then, both in ms. */
let last = { time: 0, runningFor: 0 };
let savedTime = 0;

void preferences.getJson<LastAnswer>(name, { time: 0, ahead: 0 }).then((saved) => {
  if (saved && !last.time) ahead = Math.max(saved.ahead, saved.time - Date.now());
});

/**
 * The server's time in ms, for dates that other users see, and for what expires. The phone's clock can be wrong by
 * hours and be set back at any moment; this one keeps running.
 */
export function serverTime(): number {
  return Math.max(Date.now() + ahead, last.time + Math.floor(performance.now() - last.runningFor));
}

/** The server's time as a signature needs it: `"20260101T100000Z"`. */
export function signingTime(): string {
  return new Date(serverTime()).toISOString().replace(/[:-]|\.\d{3}/g, '');
}

/**
 * Learns the server's time from the `Date` header of a response, which is null where the server doesn't expose it to
 * browsers. The header may be up to a second old, since it has no milliseconds, and also as old as the request, which
 * was sent at `askedAt`: that can be hours if the phone has slept.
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

/**
 * Whether a request was refused because of the time in its signature. If so, learns the server's time from the
 * refusal.
 */
export function isRefusedForTime(refusal = ''): boolean {
  if (!/^Signature (expired|not yet current)/.test(refusal)) return false;
  learnTime(refusal.replace(/.*\((\d{4})(\d\d)(\d\dT\d\d)(\d\d)(\d\dZ).*/, '$1-$2-$3:$4:$5'));
  return true;
}
