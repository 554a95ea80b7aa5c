import { Component, ElementRef, afterNextRender, inject, input, output } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';
import { TimeButtons } from '../form/time-buttons.component';
import { PeoplePipe } from '../people.pipe';

/** Buttons for the times at which a table is free. They scroll into view when they appear. */
@Component({
  selector: 'slot-buttons',
  imports: [SharedModule, PeoplePipe, TimeButtons],
  template: `
    <span id="free-slots" class="question">{{ 'BOOKING.freeTimes' | translate }}</span>
    @if (times().length) {
      <time-buttons
        role="group"
        aria-labelledby="free-slots"
        format="h:mm a"
        [venue]="venue()"
        [times]="times()"
        [day]="day()"
        [chosen]="chosen()"
        [disabled]="disabled()"
        (choose)="choose.emit($event)"
      />
    } @else {
      <p>
        @if (noTableFor(); as people) {
          {{ 'BOOKING.tableMissing' | translate: { people: people | people } }}
        } @else {
          {{ 'BOOKING.noFreeTimes' | translate }}
        }
      </p>
    }
  `,
  styleUrl: './slot-buttons.component.scss',
})
export class SlotButtons {
  readonly venue = input.required<Entity>();
  readonly times = input.required<Date[]>();
  /** The day, such as "2026-05-06". It includes the times after the following midnight, until the venue closes. */
  readonly day = input.required<string>();
  readonly chosen = input<Date>();
  /** The party size, if the venue has no table for that many people. */
  readonly noTableFor = input<number>();
  readonly disabled = input(false);

  readonly choose = output<Date>();

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    const behavior = isMotionReduced() ? 'auto' : 'smooth';
    afterNextRender(() => nativeElement.scrollIntoView({ block: 'nearest', behavior }));
  }
}
