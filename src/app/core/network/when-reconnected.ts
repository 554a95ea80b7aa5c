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
 * In ms. Responses from the backend trigger at most three retries, each after one of these pauses. So an unstable
 * connection can't use up all three at once.
 */
const pauses = [2000, 10_000, 60_000];

/**
 * Retries a failed download whenever the device goes online, and emits true once `get` succeeds. A phone may count as
 * online although no request gets through, so a response from the backend triggers a retry, too. This happens at most
 * three times, since the file may be missing.
 */
export function whenReconnected(get: () => Promise<boolean>): Observable<boolean> {
  const answers$ = from(pauses).pipe(concatMap((pause) => combineLatest([timer(pause), answered$]).pipe(take(1))));
  return merge(fromEvent(window, 'online'), answers$).pipe(switchMap(get), filter(Boolean), take(1));
}
