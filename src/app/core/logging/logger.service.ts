/*
 * Routes messages by build: in production, log lines go to the console and errors to `reporter`,
 * while in development log lines are dropped and errors go to the console.
 */
import { Injectable, inject } from '@angular/core';
import { environment } from 'environments/environment';
import { rollbar } from './rollbar';

@Injectable({ providedIn: 'root' })
export class LoggerService {
  private readonly reporter = inject(rollbar);

  /** `point` names the calling method and its service: "openUrl - Utils Service". */
  log(message: unknown, point: string): void {
    if (!environment.production) return;
    console.log('LOG POINT: ', point);
    console.log('MESSAGE: ', message);
  }

  /**
   * `point` is printed in development only; a report carries just the error.
   */
  error(error: unknown, point?: string): void {
    if (environment.production) {
      this.reporter.error(error);
    } else {
      console.log('ERROR LOG POINT: ', point);
      console.error(error);
    }
  }
}
