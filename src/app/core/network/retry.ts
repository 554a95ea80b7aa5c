import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ErrorType } from 'app/api/error-type';
import { answered$, isSilent } from 'app/api/reach';
import { StoreService } from 'app/core/store/store.service';
import { Subject, filter, map, merge, pairwise, switchMap, take, timer } from 'rxjs';
import { appReopened$ } from '../device/app';

/**
 * Retries a failed load when the connection is back, when the user returns to the app, or after a pause (in ms) that
 * doubles each time. Call the returned function after each failure.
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
  // An unstable connection, or a user who keeps switching between apps, would trigger many retries. So wait until
  // `firstPause` has passed since the last retry.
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
    // The record belongs to another user, so a retry would fail, too.
    if (failure === ErrorType.FOREIGN) return;
    const isNew = Date.now() - triedAt > 60_000;
    // If the phone counts as online but gets no responses, only a retry can show that the connection is back: retry
    // often.
    if (isNew || (isSilent() && !store.getKey('isOffline'))) pause = firstPause;
    failures.next();
  };
}
