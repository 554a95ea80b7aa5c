import { ElementRef, inject } from '@angular/core';
import { isCovered, overlayClosed$ } from 'app/core/utils/overlay-on-top';
import { type Observable, delay, filter, startWith, take } from 'rxjs';
import { whenOnView } from './when-on-view';

/** Comes once the user looks at the page, or the modal, that this is for, and nothing lies above it. */
export function whenInFront(): Observable<unknown> {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return overlayClosed$.pipe(
    delay(0), // Whoever has closed a modal may go on to another page.
    startWith(null),
    filter(() => !isCovered(element)),
    whenOnView(),
    take(1),
  );
}
