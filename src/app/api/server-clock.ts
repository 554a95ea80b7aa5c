/** So much the two clocks may differ: an answer tells its time in full seconds, and takes a while to come. */
const tolerance = 60_000;

/** By how many milliseconds the server's clock is ahead of the phone's. */
let ahead = 0;

/** The time for what others see next to their own: a phone's clock can be wrong by hours. */
export function serverTime(): number {
  return Date.now() + ahead;
}

/** The time to sign a request with. */
export function signingTime(): string {
  return new Date(serverTime()).toISOString().replace(/[:-]|\.\d{3}/g, '');
}

/** Takes the server's time from the `Date` header of an answer, which browsers hide unless the server exposes it. */
export function learnTime(date: string | null): void {
  const time = Date.parse(date ?? '');
  if (Math.abs(time - serverTime()) > tolerance) ahead = time - Date.now();
}

/** Tells whether a request was refused for the time of its signature. Such a refusal names the server's time. */
export function isRefusedForTime(refusal = ''): boolean {
  if (!/^Signature (expired|not yet current)/.test(refusal)) return false;
  learnTime(refusal.replace(/.*\((\d{4})(\d\d)(\d\dT\d\d)(\d\d)(\d\dZ).*/, '$1-$2-$3:$4:$5'));
  return true;
}
