import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ErrorType } from 'app/api/error-type';
import { StoreService } from 'app/core/store/store.service';
import { Subject, filter, merge, pairwise, switchMap, take, timer } from 'rxjs';

/**
 * Loads by itself what couldn't be loaded: `retryLater = injectRetry(() => this.load())`, to be called after each
 * failure. The next try comes with the connection or, since a backend doesn't tell when it is back, after a while. What
 * belongs to somebody else isn't tried again.
 */
export function injectRetry(load: () => unknown, pause = 10_000): (failure?: ErrorType) => void {
  const isOffline$ = inject(StoreService).key$('isOffline');
  const connected$ = isOffline$.pipe(
    pairwise(),
    filter(([wasOffline, isOffline]) => !!wasOffline && !isOffline),
  );
  const failures = new Subject<void>();
  failures
    .pipe(
      switchMap(() => merge(connected$, timer(pause)).pipe(take(1))),
      takeUntilDestroyed(),
    )
    .subscribe(load);
  return (failure) => {
    if (failure !== ErrorType.FOREIGN) failures.next();
  };
}
