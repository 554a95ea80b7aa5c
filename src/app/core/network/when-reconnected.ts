import { answered$ } from 'app/api/reach';
import {
  type Observable,
  combineLatest,
  concatMap,
  filter,
  from,
  fromEvent,
  merge,
  switchMap,
  take,
  timer,
} from 'rxjs';

/**
 * In ms. Each pause delays one of the three tries that follow a response, so that an unstable connection doesn't use
 * them all up at once.
 */
const pauses = [2000, 10_000, 60_000];

/**
 * Retries a download that failed on a bad connection, and emits true once `get` succeeds. It tries whenever the
 * device goes online. A phone may count as online while nothing gets through, so responses of the backend lead to a
 * try, too: to three at most, since the file may be missing.
 */
export function whenReconnected(get: () => Promise<boolean>): Observable<boolean> {
  const answers$ = from(pauses).pipe(concatMap((pause) => combineLatest([timer(pause), answered$]).pipe(take(1))));
  return merge(fromEvent(window, 'online'), answers$).pipe(switchMap(get), filter(Boolean), take(1));
}
