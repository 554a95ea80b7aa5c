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

/** Tries that fail at once, as on a line that comes and goes, shall not use up all. */
const pauses = [2000, 10_000, 60_000];

/**
 * Tries to get what a bad line may have kept away, and tells once it is there. A phone may count as connected while
 * nothing gets through, so answers of the backend lead to a try, too: to three at most, since it may as well be missing.
 */
export function whenReconnected(get: () => Promise<boolean>): Observable<boolean> {
  const answers$ = from(pauses).pipe(concatMap((pause) => combineLatest([timer(pause), answered$]).pipe(take(1))));
  return merge(fromEvent(window, 'online'), answers$).pipe(switchMap(get), filter(Boolean), take(1));
}
