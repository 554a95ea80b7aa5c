import { Directive, ElementRef, type OnDestroy, inject } from '@angular/core';
import { overlayClosed$ } from 'app/core/utils/overlay-on-top';
import { delay, filter, startWith, take } from 'rxjs';
import { focusControl, focusHeading } from '../focus-line';

/**
 * After the user has removed a row by keyboard or screen reader, focuses the row that takes its place, or else the
 * last row or the heading.
 */
@Directive({ selector: 'ion-item-option', host: { class: 'ion-focusable', '(click)': 'notePlace($event)' } })
export class NextRowFocusDirective implements OnDestroy {
  private readonly option = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private page?: Element | null;
  private index = 0;

  protected notePlace({ detail: taps }: MouseEvent): void {
    if (taps) return;
    this.page = this.option.closest('.ion-page');
    this.index = this.rows().findIndex((row) => row.contains(this.option));
  }

  ngOnDestroy(): void {
    if (!this.page) return;
    overlayClosed$
      .pipe(
        startWith(null),
        delay(0),
        filter(() => !document.querySelector('ion-alert, ion-loading')),
        take(1),
      )
      .subscribe(() => this.goOn());
  }

  private goOn(): void {
    const { activeElement, body } = document;
    // If the user has already focused something else, leave the focus there.
    if (activeElement !== body && activeElement !== this.option) return;
    const others = this.rows().filter((row) => !row.contains(this.option));
    const row = others[this.index] ?? others.at(-1);
    if (row && [...row.querySelectorAll('*')].some(takesFocus)) return;
    focusHeading(this.page!);
  }

  private rows(): Element[] {
    return [...(this.page?.querySelectorAll('ion-item-sliding') ?? [])];
  }
}

function takesFocus(element: Element): boolean {
  focusControl(element);
  return element === document.activeElement;
}
