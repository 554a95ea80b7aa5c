import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';

/**
 * Returns a function that loads what a page lists: `read = injectReading(() => this.load())`. It is also called when
 * the user returns to the app. A call during a running load waits for that load. `read(true)` is for data that has
 * just changed: the running load may return the old data, so another one follows.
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
