/** By how many milliseconds the server's clock is ahead of the phone's; known after it has refused a signature. */
let ahead = 0;

/** The time to sign a request with. */
export function signingTime(): string {
  return new Date(Date.now() + ahead).toISOString().replace(/[:-]|\.\d{3}/g, '');
}

/**
 * Takes the server's time from a refusal and tells whether it was one for the clock. Browsers hide the `Date`
 * header of servers that don't expose it, but the refusal itself names the time, too.
 */
export function learnTime(refusal: string | undefined, dateHeader: string | null): boolean {
  if (!/^Signature (expired|not yet current)/.test(refusal ?? '')) return false;
  const named = refusal!.replace(/.*\((\d{4})(\d\d)(\d\dT\d\d)(\d\d)(\d\dZ).*/, '$1-$2-$3:$4:$5');
  const time = Date.parse(dateHeader ?? named);
  if (!time) return false;
  ahead = time - Date.now();
  return true;
}
