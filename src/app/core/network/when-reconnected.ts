import { answered$, isSilent } from 'app/api/reach';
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
 * Pauses in ms before the three retries that follow responses from a server. They spread the retries over time, since
 * an unstable connection may fail several times in a row.
 */
const pauses = [2000, 10_000, 60_000];

/**
 * Repeats a failed download (`get`) whenever the device goes online, and emits true once it succeeds. A phone may count
 * as online without a connection. So responses from a server, which prove the connection, also trigger retries: three
 * at most, since the file may be missing.
 */
export function whenReconnected(get: () => Promise<boolean>): Observable<boolean> {
  const tries$ = from(pauses).pipe(
    concatMap((pause) => {
      const answer$ = combineLatest([timer(pause), answered$]);
      // The page may send no further requests. So retry without a response after five times the pause, unless the
      // connection is known to be lost: that would use up the retries.
      const noRequest$ = timer(5 * pause).pipe(filter(() => navigator.onLine && !isSilent()));
      return merge(answer$, noRequest$).pipe(take(1));
    }),
  );
  return merge(fromEvent(window, 'online'), tries$).pipe(switchMap(get), filter(Boolean), take(1));
}
