import { ErrorHandler, Injectable, inject } from '@angular/core';
import { environment } from 'environments/environment';
import { rollbar } from './rollbar';

/**
 * Writes errors that Angular catches to the console, but doesn't report them. The error-reporting client captures
 * uncaught errors by its own listeners.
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
