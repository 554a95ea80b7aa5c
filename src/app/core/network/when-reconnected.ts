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

/** A try that fails at once, as on a line that comes and goes, shall not use up the others. */
const pauses = [2000, 10_000, 60_000];

/**
 * Tries to get what a bad line may have kept away, and tells once it is there. A phone may count as connected while
 * nothing gets through, so a try waits for an answer of the backend. There are three at most: it may as well be missing.
 */
export function whenReconnected(get: () => Promise<boolean>): Observable<boolean> {
  const connected$ = fromEvent(window, 'online');
  return from(pauses).pipe(
    concatMap((pause) => merge(connected$, combineLatest([timer(pause), answered$])).pipe(take(1), switchMap(get))),
    filter(Boolean),
    take(1),
  );
}
