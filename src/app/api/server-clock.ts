import { preferences } from 'app/core/device/preferences';

/**
 * The server's time at the last response, and how far it was ahead of the phone's clock, both in milliseconds. They
 * are saved so that the app knows the time after a start without a connection.
 */
interface LastAnswer {
  time: number;
  ahead: number;
}

const name = 'server-clock';
/** The shortest time between two saves of the server's time, in milliseconds. */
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
 * The server's time in milliseconds. Use it for dates that other users see, and to check whether something has expired:
 * the phone's clock may be wrong.
 */
export function serverTime(): number {
  // The second value doesn't depend on the phone's clock, which may have been set back since the last response.
  return Math.max(Date.now() + ahead, last.time + Math.floor(performance.now() - last.runningFor));
}

/** The server's time as a signature needs it: `"20260101T100000Z"`. */
export function signingTime(): string {
  return new Date(serverTime()).toISOString().replace(/[:-]|\.\d{3}/g, '');
}

/**
 * Updates the server's time from `date`, the `Date` header of a response. If the browser hides this header, `date` is
 * null and nothing changes. `askedAt` is the time at which the request was sent.
 */
export function learnTime(date: string | null, askedAt = Date.now()): void {
  const earliest = Date.parse(date ?? '');
  if (!earliest) return;
  // The header's time is only the earliest possible time: it has no milliseconds, and the phone may have slept since
  // the request.
  const latest = earliest + 1000 + Math.max(Date.now() - askedAt, 0);
  const time = Math.min(Math.max(serverTime(), earliest), latest);
  ahead = time - Date.now();
  last = { time, runningFor: performance.now() };
  if (Math.abs(time - savedTime) < minute) return;
  savedTime = time;
  void preferences.setJson(name, { time, ahead } satisfies LastAnswer);
}

/**
 * Whether a request was refused because of the time in its signature. If so, updates the server's time from the error
 * message.
 */
export function isRefusedForTime(refusal = ''): boolean {
  if (!/^Signature (expired|not yet current)/.test(refusal)) return false;
  learnTime(refusal.replace(/.*\((\d{4})(\d\d)(\d\dT\d\d)(\d\d)(\d\dZ).*/, '$1-$2-$3:$4:$5'));
  return true;
}
