import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { injectRetry } from 'app/core/network/retry';
import { Subject } from 'rxjs';
import { whenOnView } from './when-on-view';

/** As `injectRetry`, for what a page shows: while the user looks at another page, the next try waits. */
export function injectRetryOnView(load: () => unknown): ReturnType<typeof injectRetry> {
  const tries = new Subject<void>();
  tries.pipe(whenOnView(), takeUntilDestroyed()).subscribe(load);
  return injectRetry(() => tries.next());
}
