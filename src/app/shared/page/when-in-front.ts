import { ElementRef, inject } from '@angular/core';
import { isCovered, overlayClosed$ } from 'app/core/utils/overlay-on-top';
import { type MonoTypeOperatorFunction, delay, delayWhen, filter, pipe, startWith } from 'rxjs';
import { whenOnView } from './when-on-view';

/** As `whenOnView`, and waits also while something lies above the page, or above the modal that this is for. */
export function whenInFront<T>(): MonoTypeOperatorFunction<T> {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const uncovered$ = overlayClosed$.pipe(
    delay(0), // Whoever has closed a modal may go on to another page.
    startWith(null),
    filter(() => !isCovered(element)),
  );
  return pipe(
    delayWhen(() => uncovered$),
    whenOnView(),
  );
}
