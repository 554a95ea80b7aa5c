import { InjectionToken } from '@angular/core';
import { environment } from 'environments/environment';
import { afterFirstContent } from '../first-content';
import { removeQueries } from './remove-queries';

export interface ErrorReporter {
  error(error: unknown): void;
}

async function loadAfterwards() {
  await afterFirstContent();
  return import('rollbar');
}

/**
 * The client of the error-reporting service. Its code comes when the first page has shown its content; uncaught errors and rejections that happen before it has arrived are kept and sent then.
 */
export const rollbar = new InjectionToken<ErrorReporter>('rollbar', {
  providedIn: 'root',
  factory: () => {
    const early: unknown[] = [];
    const keepError = (event: ErrorEvent) => early.push(event.error ?? event.message);
    const keepRejection = (event: PromiseRejectionEvent) => early.push(event.reason);
    addEventListener('error', keepError);
    addEventListener('unhandledrejection', keepRejection);

    const client = loadAfterwards().then(({ default: Rollbar }) => {
      removeEventListener('error', keepError);
      removeEventListener('unhandledrejection', keepRejection);
      const arrived = new Rollbar({
        ...environment.rollbar,
        captureUncaught: true,
        captureUnhandledRejections: true,
        // What people type, and what the console says of their records, is theirs.
        autoInstrument: { log: false },
        scrubTelemetryInputs: true,
        transform: removeQueries,
      });
      early.forEach((error) => arrived.error(error as Error));
      return arrived;
    });
    client.catch(() => undefined);

    return {
      error: (error) =>
        void client.then(
          (arrived) => arrived.error(error as Error),
          () => undefined,
        ),
    };
  },
});
