import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { injectRetry } from 'app/core/network/retry';
import { Subject, of, switchMap } from 'rxjs';
import { whenOnView } from './when-on-view';

/** As `injectRetry`, for what a page shows: while the user looks at another page, the next try waits. */
export function injectRetryOnView(load: () => unknown): ReturnType<typeof injectRetry> {
  const onView = whenOnView<null>();
  const tries = new Subject<void>();
  tries
    .pipe(
      switchMap(() => of(null).pipe(onView)),
      takeUntilDestroyed(),
    )
    .subscribe(() => load());
  return injectRetry(() => tries.next());
}
