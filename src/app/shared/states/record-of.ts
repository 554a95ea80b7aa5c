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
  /** The signal for the record. At first, it may contain only the part that the previous page had loaded. */
  shown?: WritableSignal<T | null>;
  /** Leaves the page. Called if the record doesn't exist or has been deleted. */
  leave?: () => void;
}

/**
 * The record that a page is about: `artist = recordOf(() => this.artists.getArtist(this.id()))`. To load it, call
 * `artist.read()`. A failed load is retried automatically. When the user returns to the app, the record is reloaded.
 */
export function recordOf<T>(
  /** Requests the record. `isAgain` is true for a reload, which shouldn't count as another page view. */
  load: (isAgain: boolean) => Promise<T | null | ErrorType>,
  { shown = signal<T | null>(null), leave }: Options<T> = {},
) {
  const logger = inject(LoggerService);
  let reported: string | undefined;
  const read = (isAgain: boolean) =>
    load(isAgain).catch((error: unknown) => {
      // An open page keeps retrying a load that throws: log the same error only once.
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

  // If the app has started on this page, some start-up tasks wait until its content is visible: let them begin.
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
      // The user has changed the record since the request, so the response is stale: load again.
      if (shown() !== before) return rereads.next();
      if (!answer && leave) return exits.next();
      holdPlace();
      shown.set(keepParts(before, answer));
    });

  return {
    shown,
    /** Whether the record has been loaded. If `shown` is null after that, the record doesn't exist. */
    isRead: isRead.asReadonly(),
    /** The error if the record couldn't be loaded, otherwise null. */
    failure: failure.asReadonly(),
    read(): Promise<void> {
      failure.set(null);
      return readFirst();
    },
    /** Reloads a record that may have just changed. The old one stays visible until the response arrives. */
    readAgain: () => rereads.next(),
  };
}
