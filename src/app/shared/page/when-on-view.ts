import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { type MonoTypeOperatorFunction, asapScheduler, delayWhen, filter, observeOn, startWith } from 'rxjs';

/**
 * Delays values while the user is on another page, or on the way to one. Put it before automatic actions, such as
 * going to another page, showing a toast or opening a modal after something has loaded. With `takeUntilDestroyed()`,
 * a closed page does none of that.
 */
export function whenOnView<T>(): MonoTypeOperatorFunction<T> {
  const router = inject(Router);
  const path = () => router.url.split('?')[0];
  const ownPath = path();
  return delayWhen(() =>
    router.events.pipe(
      observeOn(asapScheduler), // The router emits the end of a navigation before the navigation is over.
      startWith(null),
      filter(() => !router.currentNavigation() && path() === ownPath),
    ),
  );
}
