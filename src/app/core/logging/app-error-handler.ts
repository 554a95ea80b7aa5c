import { ErrorHandler, Injectable, inject } from '@angular/core';
import { environment } from 'environments/environment';
import { rollbar } from './rollbar';

/**
 * Writes errors that Angular catches to the console. They aren't reported: the error-reporting client has its own
 * listeners, which capture only uncaught errors.
 */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  constructor() {
    // Creates the error-reporting client at the start, so that it captures uncaught errors from then on.
    inject(rollbar);
  }

  handleError(error: unknown): void {
    console.error(error);
    if (!environment.production) {
      console.error((error as { originalError?: unknown } | null)?.originalError ?? error);
    }
  }
}
