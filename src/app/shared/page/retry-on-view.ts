import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';
import { injectRetry } from 'app/core/network/retry';
import { Subject, delayWhen } from 'rxjs';
import { whenOnView } from './when-on-view';

/** Like `injectRetry`, but for a page's content: retries wait while the user is on another page or in another app. */
export function injectRetryOnView(load: () => unknown): ReturnType<typeof injectRetry> {
  const tries = new Subject<void>();
  tries
    .pipe(
      delayWhen(() => (document.hidden ? appReopened$ : [0])),
      whenOnView(),
      takeUntilDestroyed(),
    )
    .subscribe(load);
  return injectRetry(() => tries.next());
}
