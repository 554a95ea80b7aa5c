import { afterRenderEffect, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ErrorType, isFailure } from 'app/api/error-type';
import { firstContentShown } from 'app/core/first-content';
import { injectRetry } from 'app/core/network/retry';
import { Subject } from 'rxjs';
import { whenOnView } from '../page/when-on-view';

/**
 * The record that a page is about: `artist = recordOf(() => this.artists.getArtist(this.id()))`, read by
 * `artist.read()`. A failure isn't the end: it is read again by itself. `shown` may hold already what the screen
 * before this one knew.
 */
export function recordOf<T>(read: () => Promise<T | null | ErrorType>, shown = signal<T | null>(null)) {
  const isRead = signal(false);
  const failure = signal<ErrorType | null>(null);
  // A page that another one covers waits.
  const tries = new Subject<void>();
  tries.pipe(whenOnView(), takeUntilDestroyed()).subscribe(() => failure() && void load());
  const retryLater = injectRetry(() => tries.next());

  // A link may have opened the app with this page.
  afterRenderEffect(() => {
    if (isRead() || failure()) firstContentShown();
  });

  async function load(): Promise<void> {
    const answer = await read();
    if (isFailure(answer)) {
      failure.set(answer);
      retryLater();
      return;
    }
    failure.set(null);
    shown.set(answer);
    isRead.set(true);
  }

  return {
    shown,
    /** If nothing is shown now, there is no such record. */
    isRead: isRead.asReadonly(),
    /** Why the record hasn't come. */
    failure: failure.asReadonly(),
    read(): Promise<void> {
      failure.set(null);
      return load();
    },
  };
}
