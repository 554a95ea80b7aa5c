import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';

/**
 * Returns a function that loads a page's data: `read = injectReading(() => this.load())`. The data is also reloaded
 * when the user returns to the app. After changing the data, call `read(true)`: if a load is already running, it may
 * return the old data, so another load follows.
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
