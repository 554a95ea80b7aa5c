import { environment } from 'environments/environment';
import {
  type Observable,
  ReplaySubject,
  catchError,
  exhaustMap,
  filter,
  from,
  map,
  mergeAll,
  of,
  share,
  timer,
} from 'rxjs';
import { isIos } from './platform';

interface PlayedPush {
  tapped: boolean;
  data: unknown;
}

const registration = new ReplaySubject<{ value: string }>(1);

/**
 * Registers the simulated phone for pushes. It keeps its token until `giveUpToken`, or until the browser tab is
 * closed.
 */
export function register(): void {
  registration.next({ value: (sessionStorage['push-token'] ??= crypto.randomUUID()) as string });
}

/**
 * Deletes the simulated phone's push token. On a simulated Android phone, this fails silently when offline, as on a
 * real one.
 */
export async function giveUpToken(): Promise<void> {
  const isGivenUp = isIos || (await askBackend().then(Boolean, () => false));
  if (isGivenUp) delete sessionStorage['push-token'];
}

const pushes$ = timer(0, 2000).pipe(
  exhaustMap(() => from(askBackend()).pipe(catchError(() => of([])))),
  mergeAll(),
  share(),
);

/** The events of the push plugin on a simulated phone. The pushes come from the local backend. */
export const playedEvents: Record<string, Observable<unknown>> = {
  registration,
  pushNotificationReceived: pushes$.pipe(filter(({ tapped }) => !tapped)),
  pushNotificationActionPerformed: pushes$.pipe(
    filter(({ tapped }) => tapped),
    map((notification) => ({ notification })),
  ),
};

async function askBackend(): Promise<PlayedPush[]> {
  const answer = await fetch(`${environment.localBackend}/push/next?token=${sessionStorage['push-token'] ?? ''}`);
  return answer.json() as Promise<PlayedPush[]>;
}
