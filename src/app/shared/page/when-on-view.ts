import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { type MonoTypeOperatorFunction, asapScheduler, delayWhen, filter, observeOn, startWith } from 'rxjs';

/**
 * Delays values until the user is on this page, and no other page is opening. Put it before automatic actions, such
 * as going to another page, showing a toast or opening a modal after something has loaded. Add
 * `takeUntilDestroyed()`, so that a closed page doesn't run these actions.
 */
export function whenOnView<T>(): MonoTypeOperatorFunction<T> {
  const router = inject(Router);
  const path = () => router.url.split('?')[0];
  const ownPath = path();
  return delayWhen(() =>
    router.events.pipe(
      observeOn(asapScheduler), // When the router emits the end of a navigation, `currentNavigation` is still set.
      startWith(null),
      filter(() => !router.currentNavigation() && path() === ownPath),
    ),
  );
}
