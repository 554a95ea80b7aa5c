import { ErrorHandler, Injectable, inject } from '@angular/core';
import { environment } from 'environments/environment';
import { rollbar } from './rollbar';

/** Writes the errors that the framework catches to the console; reporting them is the error service's own business. */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  constructor() {
    // Asked for at start-up, so that uncaught errors are captured from then on.
    inject(rollbar);
  }

  handleError(error: unknown): void {
    console.error(error);
    if (!environment.production) {
      console.error((error as { originalError?: unknown } | null)?.originalError ?? error);
    }
  }
}
