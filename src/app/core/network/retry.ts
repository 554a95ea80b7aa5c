import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ErrorType } from 'app/api/error-type';
import { answered$, isSilent } from 'app/api/reach';
import { StoreService } from 'app/core/store/store.service';
import { Subject, filter, map, merge, pairwise, switchMap, take, timer } from 'rxjs';
import { appReopened$ } from '../device/app';

/**
 * Loads by itself what couldn't be loaded: `retryLater = injectRetry(() => this.load())`, to be called after each
 * failure. The next try comes when the line is good again, when the user comes back or, since a backend doesn't tell
 * when it is, after a pause, which doubles each time. What belongs to somebody else isn't tried again.
 */
export function injectRetry(
  load: () => unknown,
  firstPause = 10_000,
  longestPause = 120_000,
): (failure?: ErrorType) => void {
  let pause = firstPause;
  let triedAt = 0;
  const store = inject(StoreService);
  const connected$ = store.key$('isOffline').pipe(
    pairwise(),
    filter(([wasOffline, isOffline]) => !!wasOffline && !isOffline),
  );
  // On a line that comes and goes, and for whoever switches between apps, that happens again and again.
  const hopeful$ = merge(appReopened$, answered$.pipe(filter(({ endsSilence }) => endsSilence))).pipe(
    switchMap(() => timer(triedAt + firstPause - Date.now())),
  );
  const failures = new Subject<void>();
  failures
    .pipe(
      switchMap(() =>
        merge(
          merge(connected$, hopeful$).pipe(map(() => firstPause)),
          timer(pause).pipe(map(() => Math.min(2 * pause, longestPause))),
        ).pipe(take(1)),
      ),
      takeUntilDestroyed(),
    )
    .subscribe((nextPause) => {
      pause = nextPause;
      triedAt = Date.now();
      load();
    });
  return (failure) => {
    if (failure === ErrorType.FOREIGN) return;
    const isNew = Date.now() - triedAt > 60_000;
    // Where nothing is answered though the phone counts as connected, only another try tells that the line is good again.
    if (isNew || (isSilent() && !store.getKey('isOffline'))) pause = firstPause;
    failures.next();
  };
}
