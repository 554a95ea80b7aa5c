import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';

/**
 * Reads what a page lists, also when the user comes back to the app: `read = injectReading(() => this.load())`. Who
 * asks for it while it is being read waits for that answer. `read(true)` is for what has changed just now: an answer on
 * its way may not know of it, and is followed by another one.
 */
export function injectReading(load: () => Promise<unknown>): (isChanged?: boolean) => Promise<unknown> {
  let reading: Promise<unknown> | undefined;
  const read = (isChanged = false): Promise<unknown> => {
    if (isChanged && reading) return reading.then(() => read());
    reading ??= load().finally(() => {
      reading = undefined;
    });
    return reading;
  };
  appReopened$.pipe(takeUntilDestroyed()).subscribe(() => void read(true));
  return read;
}
