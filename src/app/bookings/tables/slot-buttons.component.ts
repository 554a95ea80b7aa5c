import { Component, ElementRef, afterNextRender, computed, inject, input, output } from '@angular/core';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isMotionReduced } from 'app/shared/reduced-motion';

/** The times at which a table is free, to choose one. */
@Component({
  selector: 'slot-buttons',
  template: `
    <span id="free-slots" class="question">Select an available slot:</span>
    <div role="group" aria-labelledby="free-slots">
      @for (time of times(); track time.getTime()) {
        @if (time === afterMidnight()) {
          <b>{{ text(time, 'dddd') }}</b>
        }
        <button
          type="button"
          class="time"
          [disabled]="disabled()"
          [attr.aria-pressed]="time === chosen()"
          (click)="onClick(time, $event)"
        >
          {{ text(time, 'h:mm a') }}
        </button>
      } @empty {
        <p role="status">There is no avaiable slots at your requested time, maybe try another...</p>
      }
    </div>
  `,
  styleUrl: './slot-buttons.component.scss',
})
export class SlotButtons {
  readonly times = input.required<Date[]>();
  /** On which the night begins. */
  readonly day = input.required<Date>();
  readonly chosen = input<Date>();
  readonly disabled = input(false);

  readonly choose = output<Date>();

  /** The first time of the next day, whose name is told so that nobody comes a night early. */
  protected readonly afterMidnight = computed(() =>
    this.times().find((time) => time.getDate() !== this.day().getDate()),
  );

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterNextRender(() => show(nativeElement));
  }

  protected text(time: Date, format: string): string {
    return dayjs(time).format(format);
  }

  protected onClick(time: Date, { currentTarget }: Event): void {
    this.choose.emit(time);
    show(currentTarget as Element);
  }
}

function show(element: Element): void {
  element.scrollIntoView({ block: 'nearest', behavior: isMotionReduced() ? 'auto' : 'smooth' });
}
