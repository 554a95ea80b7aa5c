import { ErrorHandler, Injectable, inject } from '@angular/core';
import { environment } from 'environments/environment';
import { rollbar } from './rollbar';

/**
 * Writes errors that Angular catches to the console. It doesn't report them: that is up to the error-reporting
 * client.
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
