import { inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { type MonoTypeOperatorFunction, delayWhen, filter, startWith } from 'rxjs';

/**
 * Stands before what a page does by itself once something has loaded: go elsewhere, show a toast, open a modal.
 * While the user looks at another page it waits; with `takeUntilDestroyed()` it never comes from a closed one.
 */
export function whenOnView<T>(): MonoTypeOperatorFunction<T> {
  const router = inject(Router);
  const path = () => router.url.split('?')[0];
  const ownPath = path();
  return delayWhen(() =>
    router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      startWith(null),
      filter(() => path() === ownPath),
    ),
  );
}
