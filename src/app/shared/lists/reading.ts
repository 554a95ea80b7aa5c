import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';

/**
 * Reads what a page lists, also when the user comes back to the app: `read = injectReading(() => this.load())`. Who
 * asks for it while it is being read waits for that answer.
 */
export function injectReading(load: () => Promise<unknown>): () => Promise<unknown> {
  let reading: Promise<unknown> | undefined;
  const read = () => {
    reading ??= load().finally(() => {
      reading = undefined;
    });
    return reading;
  };
  // What was asked for before the user left may be out of date.
  appReopened$.pipe(takeUntilDestroyed()).subscribe(() => void Promise.resolve(reading).then(read));
  return read;
}
