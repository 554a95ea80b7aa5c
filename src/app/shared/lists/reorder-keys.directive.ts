import { Directive, ElementRef, afterEveryRender, afterNextRender, inject, Injector } from '@angular/core';
import type { ReorderEndCustomEvent } from '@ionic/angular';

/**
 * Lets the arrow keys move a list row, like dragging its handle. For screen readers, the handle is a slider whose
 * value is the row's position. On a phone, users of a screen reader can change this value by a swipe.
 */
@Directive({
  selector: 'ion-reorder',
  host: {
    tabindex: '0',
    role: 'slider',
    'aria-orientation': 'vertical',
    'aria-valuemin': '1',
    '(keydown.arrowup)': 'move(-1, $event)',
    '(keydown.arrowdown)': 'move(1, $event)',
  },
})
export class ReorderKeysDirective {
  private readonly handle = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  constructor() {
    afterEveryRender(() => {
      const { rows, position } = this.place();
      this.handle.ariaValueMax = `${rows}`;
      this.handle.ariaValueNow = this.handle.ariaValueText = `${position + 1}`;
    });
  }

  protected move(by: number, event: Event): void {
    event.preventDefault(); // keeps the arrow key from scrolling the page
    const { group, rows, position: from } = this.place();
    const to = from + by;
    if (to < 0 || to >= rows) return;
    const complete = (list: unknown[]) => list.toSpliced(from, 1).toSpliced(to, 0, list[from]);
    const detail = { from, to, complete } as ReorderEndCustomEvent['detail'];
    group.dispatchEvent(new CustomEvent('ionReorderEnd', { detail }));
    // The handle loses the focus when its row is moved, so focus the handle again.
    afterNextRender(() => this.handle.focus(), { injector: this.injector });
  }

  private place() {
    const group = this.handle.closest('ion-reorder-group')!;
    const rows = [...group.children];
    return { group, rows: rows.length, position: rows.findIndex((row) => row.contains(this.handle)) };
  }
}
