import { DestroyRef, Directive, ElementRef, inject, input } from '@angular/core';

/**
 * Makes elements that are added to a list appear one after another: `<div staggered="categoryItem">`. The value is
 * the CSS class with the animation.
 */
@Directive({ selector: '[staggered]', host: { '(animationend)': 'settle($event.target)' } })
export class StaggeredDirective {
  private readonly known = new WeakSet<Element>();

  readonly staggered = input.required<'categoryItem' | 'fadeList'>();

  constructor() {
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const observer = new MutationObserver(() => {
      this.enter(Array.from(list.children).filter((child) => !this.known.has(child)) as HTMLElement[]);
    });
    observer.observe(list, { childList: true });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  protected settle(child: EventTarget | null): void {
    (child as Element).classList.remove(this.staggered());
  }

  private enter(children: HTMLElement[]): void {
    children.forEach((child, order) => {
      this.known.add(child);
      child.style.setProperty('--order', String(order));
      child.classList.add(this.staggered());
    });
  }
}
