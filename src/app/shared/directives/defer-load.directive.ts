/*
 * Turns the first appearance of an element into a single output event.
 */
import { DestroyRef, Directive, ElementRef, type OnInit, inject, output } from '@angular/core';
import { whenVisible } from '../visibility';

/** Emits once, when its element first comes into view: `<div (deferLoad)="load()">`. */
@Directive({ selector: '[deferLoad]' })
export class DeferLoadDirective implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  readonly deferLoad = output();

  ngOnInit(): void {
    // `whenVisible` returns a function that stops the waiting, which runs here when the element is
    // destroyed, even if it was never seen.
    this.destroyRef.onDestroy(whenVisible(this.element, () => this.deferLoad.emit()));
  }
}
