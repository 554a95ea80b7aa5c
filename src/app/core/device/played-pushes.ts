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

/** A played phone keeps its token until it is told to give it up, or its browser tab is closed. */
export function register(): void {
  registration.next({ value: (sessionStorage['push-token'] ??= crypto.randomUUID()) as string });
}

/** On Android this fails without a connection, and doesn't tell. */
export async function giveUpToken(): Promise<void> {
  const isGivenUp = isIos || (await askBackend().then(Boolean, () => false));
  if (isGivenUp) delete sessionStorage['push-token'];
}

const pushes$ = timer(0, 2000).pipe(
  exhaustMap(() => from(askBackend()).pipe(catchError(() => of([])))),
  mergeAll(),
  share(),
);

/** What the phone's plugin for pushes would tell; the pushes come from the local backend. */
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
