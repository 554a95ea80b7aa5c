import { Component, ElementRef, afterNextRender, inject, input, output } from '@angular/core';
import type { Occurence } from 'app/api/models/event';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';
import { isSoldOut } from './calendar-weeks';

/** The times at which an event begins on one day, to choose one. They come into view by themselves. */
@Component({
  selector: 'occurence-times',
  imports: [SharedModule],
  template: `
    <h3 id="times">{{ 'TICKETS.pickTime' | translate }}</h3>
    <div role="group" aria-labelledby="times">
      @for (occurence of occurences(); track occurence.id) {
        <button
          type="button"
          [disabled]="isSoldOut(occurence)"
          [attr.aria-pressed]="occurence.id === chosenId()"
          (click)="choose.emit(occurence)"
        >
          {{ occurence.startDate | dateText: 'h:mm A' }}
          @if (isSoldOut(occurence)) {
            <small>{{ 'TICKETS.soldOut' | translate }}</small>
          }
        </button>
      }
    </div>
  `,
  styleUrls: ['../../shared/buttons/times.scss', './occurence-times.component.scss'],
})
export class OccurenceTimes {
  readonly occurences = input.required<Occurence[]>();
  readonly chosenId = input<string>();

  readonly choose = output<Occurence>();

  protected readonly isSoldOut = isSoldOut;

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    const behavior = isMotionReduced() ? 'auto' : 'smooth';
    afterNextRender(() => nativeElement.scrollIntoView({ block: 'nearest', behavior }));
  }
}
