import { Component, ElementRef, afterRenderEffect, computed, inject, input, output } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { whenVisible } from 'app/shared/visibility';
import { TimeButtons } from '../form/time-buttons.component';

/** The times to choose from, in a row that scrolls sideways. Mouse users see all of them at once. */
@Component({
  selector: 'time-row',
  imports: [TimeButtons],
  template: `
    <time-buttons
      format="HH:mm"
      [venue]="venue()"
      [times]="times()"
      [day]="day()"
      [chosen]="chosen()"
      (choose)="choose.emit($event)"
    />
  `,
  styleUrl: './time-row.component.scss',
  host: { role: 'group' },
})
export class TimeRow {
  readonly venue = input.required<Entity>();
  readonly times = input.required<Date[]>();
  /** The day, such as "2026-05-06". It includes the times after the following midnight, until the venue closes. */
  readonly day = input.required<string>();
  readonly chosen = input<Date | null>();

  readonly choose = output<Date>();

  private readonly chosenTime = computed(() => this.chosen()?.getTime());

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect((onCleanup) => {
      this.day();
      this.chosenTime();
      // A hidden row can't scroll, so wait until the row is visible.
      const stop = whenVisible(row, () => {
        const button = row.querySelector<HTMLElement>('[aria-pressed=true]');
        row.scrollLeft = button ? button.offsetLeft - (row.clientWidth - button.offsetWidth) / 2 : 0;
      });
      onCleanup(stop);
    });
  }
}
