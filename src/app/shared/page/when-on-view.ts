import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { type MonoTypeOperatorFunction, asapScheduler, delayWhen, filter, observeOn, startWith } from 'rxjs';

/**
 * Stands before what a page does by itself once something has loaded: go elsewhere, show a toast, open a modal.
 * While the user looks at another page, or is on the way to one, it waits; with `takeUntilDestroyed()` it never comes
 * from a closed one.
 */
export function whenOnView<T>(): MonoTypeOperatorFunction<T> {
  const router = inject(Router);
  const path = () => router.url.split('?')[0];
  const ownPath = path();
  return delayWhen(() =>
    router.events.pipe(
      observeOn(asapScheduler), // A navigation tells of its end before it is over.
      startWith(null),
      filter(() => !router.currentNavigation() && path() === ownPath),
    ),
  );
}
