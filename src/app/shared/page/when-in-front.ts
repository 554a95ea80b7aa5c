import { ElementRef, inject } from '@angular/core';
import { isCovered, overlayClosed$ } from 'app/core/utils/overlay-on-top';
import { type Observable, delay, filter, startWith, take } from 'rxjs';
import { whenOnView } from './when-on-view';

/** Emits once, as soon as this page or modal is visible with nothing above it. */
export function whenInFront(): Observable<unknown> {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return overlayClosed$.pipe(
    delay(0), // Wait a moment: closing a modal may open another page.
    startWith(null),
    filter(() => !isCovered(element)),
    whenOnView(),
    take(1),
  );
}
