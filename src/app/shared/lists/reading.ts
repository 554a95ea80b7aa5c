import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';

/**
 * Returns a function that loads a page's data: `read = injectReading(() => this.load())`. The function is also called
 * when the user returns to the app. If a load is already running, `read()` waits for that load. After a change to the
 * data, call `read(true)`: the running load may return the old data, so the data is then loaded again.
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
