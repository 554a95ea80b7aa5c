import { type WritableSignal, afterRenderEffect, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ErrorType, isFailure } from 'app/api/error-type';
import { appReopened$ } from 'app/core/device/app';
import { firstContentShown } from 'app/core/first-content';
import { LoggerService } from 'app/core/logging/logger.service';
import { keepParts } from 'app/core/utils/helpers/keep-parts';
import { Subject, delayWhen, filter, merge, switchMap } from 'rxjs';
import { injectHoldPlace } from '../page/hold-place';
import { injectRetryOnView } from '../page/retry-on-view';
import { whenInFront } from '../page/when-in-front';
import { whenOnView } from '../page/when-on-view';

interface Options<T> {
  /** May hold already what the screen before this one knew. */
  shown?: WritableSignal<T | null>;
  /** What a page does that has nothing to say when there is no such record, or none any more. */
  leave?: () => void;
}

/**
 * The record that a page is about: `artist = recordOf(() => this.artists.getArtist(this.id()))`, read by
 * `artist.read()`. A failure isn't the end: it is read again by itself.
 *
 * It is also read again for a user who comes back to the app, by `read(true)`: that counts no visit, and what is shown
 * stays until the answer is there.
 */
export function recordOf<T>(
  load: (isAgain: boolean) => Promise<T | null | ErrorType>,
  { shown = signal<T | null>(null), leave }: Options<T> = {},
) {
  const logger = inject(LoggerService);
  let reported: string | undefined;
  const read = (isAgain: boolean) =>
    load(isAgain).catch((error: unknown) => {
      // A page that stays open reads a broken record again and again.
      if (reported !== `${error}`) logger.error(error, 'recordOf');
      reported = `${error}`;
      return ErrorType.ERROR;
    });

  const isRead = signal(false);
  const failure = signal<ErrorType | null>(null);
  const rereads = new Subject<void>();
  const retryLater = injectRetryOnView(() => (failure() ? readFirst() : rereads.next()));

  const exits = new Subject<void>();
  exits.pipe(whenOnView(), takeUntilDestroyed()).subscribe(() => leave?.());

  // A link may have opened the app with this page.
  afterRenderEffect(() => {
    if (isRead() || failure()) firstContentShown();
  });

  async function readFirst(): Promise<void> {
    const answer = await read(false);
    if (isFailure(answer)) {
      failure.set(answer);
      retryLater(answer);
      return;
    }
    failure.set(null);
    shown.set(answer);
    isRead.set(true);
    if (!answer) exits.next();
  }

  const holdPlace = injectHoldPlace();
  const inFront$ = whenInFront();
  merge(appReopened$, rereads)
    .pipe(
      switchMap(() => inFront$),
      filter(() => isRead() && !!shown()),
      switchMap(async () => ({ before: shown(), answer: await read(true) })),
      delayWhen(() => inFront$),
      takeUntilDestroyed(),
    )
    .subscribe(({ before, answer }) => {
      if (isFailure(answer)) return retryLater(answer);
      // What the user has changed meanwhile is newer than the answer.
      if (shown() !== before) return rereads.next();
      if (!answer && leave) return exits.next();
      holdPlace();
      shown.set(keepParts(before, answer));
    });

  return {
    shown,
    /** If nothing is shown now, there is no such record. */
    isRead: isRead.asReadonly(),
    /** Why the record hasn't come. */
    failure: failure.asReadonly(),
    read(): Promise<void> {
      failure.set(null);
      return readFirst();
    },
    /** For what may have changed just now. What is shown stays until the answer is there. */
    readAgain: () => rereads.next(),
  };
}
