import { InjectionToken, Injector, inject } from '@angular/core';
import { ResolveEnd, Router, type RouterStateSnapshot } from '@angular/router';
import { environment } from 'environments/environment';
import { pagePattern } from '../analytics/page-pattern';
import { afterFirstContent } from '../first-content';
import { cleanReport } from './clean-report';

export interface ErrorReporter {
  error(error: unknown): void;
}

async function loadAfterwards() {
  await afterFirstContent();
  return import('rollbar');
}

/**
 * Remembers the route pattern of each opened page whose address contains an id, such as "/place/:id". Error reports
 * then contain this pattern instead of the address.
 */
function followPages(router: Router): Map<string, string> {
  const patterns = new Map<string, string>();
  const remember = (url: string, state: RouterStateSnapshot) => {
    const [address] = url.split(/[?#]/);
    const pattern = pagePattern(state);
    if (pattern.includes(':')) patterns.set(address, pattern);
  };
  remember(router.url, router.routerState.snapshot);
  router.events.subscribe((event) => {
    if (event instanceof ResolveEnd) remember(event.urlAfterRedirects, event.state);
  });
  return patterns;
}

/**
 * The client of the error-reporting service. Its code is loaded after the first page has shown its content. Uncaught
 * errors and rejections before that are collected, and sent once the client is loaded.
 */
export const rollbar = new InjectionToken<ErrorReporter>('rollbar', {
  providedIn: 'root',
  factory: () => {
    const injector = inject(Injector);
    const early: unknown[] = [];
    const keepError = (event: ErrorEvent) => early.push(event.error ?? event.message);
    const keepRejection = (event: PromiseRejectionEvent) => early.push(event.reason);
    addEventListener('error', keepError);
    addEventListener('unhandledrejection', keepRejection);

    const client = loadAfterwards().then(({ default: Rollbar }) => {
      removeEventListener('error', keepError);
      removeEventListener('unhandledrejection', keepRejection);
      const patterns = followPages(injector.get(Router));
      const arrived = new Rollbar({
        ...environment.rollbar,
        captureUncaught: true,
        captureUnhandledRejections: true,
        // Keep private data out of the reports: the user's input, and records that the app writes to the console.
        autoInstrument: { log: false },
        scrubTelemetryInputs: true,
        transform: (report) => cleanReport(report, patterns),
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
