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
 * Repeats a failed download (`get`) whenever the device goes online, and emits true once it succeeds. Also repeats it
 * after up to three responses from the backend, since a phone may count as online without a connection.
 */
export function whenReconnected(get: () => Promise<boolean>): Observable<boolean> {
  const answers$ = from(pauses).pipe(concatMap((pause) => combineLatest([timer(pause), answered$]).pipe(take(1))));
  return merge(fromEvent(window, 'online'), answers$).pipe(switchMap(get), filter(Boolean), take(1));
}
