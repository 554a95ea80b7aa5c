/*
 * Passes the visibility states of its element on as an output, with the observer's options and a
 * debounce time taken from inputs.
 */
import { DestroyRef, Directive, ElementRef, type OnInit, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { of } from 'rxjs';
import { VisibilityState, observeIntersection } from './observe-intersection';

/** Reports when its element comes into view; at once if the web view has no `IntersectionObserver`. */
@Directive({ selector: '[intersectionObserver]' })
export class IntersectionObserverDirective implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  readonly intersectionDebounce = input(0);
  readonly intersectionRootMargin = input('0px');
  readonly intersectionRoot = input<Element>();
  readonly intersectionThreshold = input<number | number[]>();

  readonly visibilityChange = output<VisibilityState>();

  /**
   * Inputs have no bound values in the constructor yet, so they are read here. They are read just
   * once: later changes don't affect the running observation.
   */
  ngOnInit(): void {
    const options = {
      root: this.intersectionRoot(),
      rootMargin: this.intersectionRootMargin(),
      threshold: this.intersectionThreshold(),
    };
    // The fallback emits a single `Visible` and completes, without the debounce, so that content
    // waiting for this event still appears.
    const states =
      'IntersectionObserver' in globalThis
        ? observeIntersection(this.element, options, this.intersectionDebounce())
        : of(VisibilityState.Visible);
    // `ngOnInit` runs outside the injection context, so `takeUntilDestroyed` needs the
    // `DestroyRef` passed to it.
    states.pipe(takeUntilDestroyed(this.destroyRef)).subscribe((state) => this.visibilityChange.emit(state));
  }
}
