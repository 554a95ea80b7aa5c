import { Component, computed, input, output } from '@angular/core';
import { dayjs } from 'app/core/utils/helpers/dates';

/** The times of a night, to choose one. */
@Component({
  selector: 'time-buttons',
  template: `
    @for (time of times(); track time.getTime()) {
      @if (time === afterMidnight()) {
        <b>{{ text(time, 'dddd') }}</b>
      }
      <button type="button" [disabled]="disabled()" [attr.aria-pressed]="time === chosen()" (click)="choose.emit(time)">
        {{ text(time, format()) }}
      </button>
    }
  `,
  styleUrls: ['../../shared/buttons/times.scss', './time-buttons.component.scss'],
})
export class TimeButtons {
  readonly times = input.required<Date[]>();
  /** The day on which the night begins. */
  readonly day = input.required<Date>();
  readonly chosen = input<Date | null>();
  readonly format = input.required<string>();
  readonly disabled = input(false);

  readonly choose = output<Date>();

  /** The first time of the next day. That day's name stands before it, so that nobody comes a night early. */
  protected readonly afterMidnight = computed(() =>
    this.times().find((time) => time.getDate() !== this.day().getDate()),
  );

  protected text(time: Date, format: string): string {
    return dayjs(time).format(format);
  }
}
