/*
 * Shows a button for every start time it is given and reports a click through an output. The
 * choice itself belongs to the parent: no button becomes pressed until the parent passes the new
 * id back in. Times that are sold out stay visible but can't be clicked.
 */
import { Component, ElementRef, afterNextRender, inject, input, output } from '@angular/core';
import { isSoldOut } from 'app/events/ticket-availability';
import type { RecordedDate } from 'app/shared/event-dates/when-is';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';

/** Lets the user choose between the start times on one day. Scrolls itself into view. */
@Component({
  selector: 'occurence-times',
  imports: [SharedModule],
  template: `
    <h3 id="times" tabindex="-1">{{ 'TICKETS.pickTime' | translate }}</h3>
    <div role="group" aria-labelledby="times">
      @for (date of dates(); track date.occurence.id) {
        <button
          type="button"
          [disabled]="isSoldOut(date.occurence)"
          [attr.aria-pressed]="date.occurence.id === chosenId()"
          (click)="choose.emit(date)"
        >
          {{ date.start | dateText: 'h:mm A' : date.place }}
          @if (isSoldOut(date.occurence)) {
            <small>{{ 'TICKETS.soldOut' | translate }}</small>
          }
        </button>
      }
    </div>
  `,
  styleUrls: ['../../shared/buttons/times.scss', './occurence-times.component.scss'],
})
export class OccurenceTimes {
  readonly dates = input.required<RecordedDate[]>();
  readonly chosenId = input<string>();

  readonly choose = output<RecordedDate>();

  /**
   * A template can only reach members of its class, so the imported function needs a field.
   */
  protected readonly isSoldOut = isSoldOut;

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    const behavior = isMotionReduced() ? 'auto' : 'smooth';
    // Waits for the render because the buttons take up no space before it. It runs once per
    // instance, so later changes of `dates` don't scroll again.
    afterNextRender(() => nativeElement.scrollIntoView({ block: 'nearest', behavior }));
  }
}
