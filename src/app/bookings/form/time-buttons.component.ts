import { Component, computed, input, output } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { clockAt, dateAt } from '../venue-clock';

/** A button for each bookable time of a day. */
@Component({
  selector: 'time-buttons',
  template: `
    @for (button of buttons(); track button.time.getTime()) {
      @if (button.time === afterMidnight()) {
        <b>{{ button.weekday }}</b>
      }
      <button
        type="button"
        [disabled]="disabled()"
        [attr.aria-pressed]="button.time === chosen()"
        (click)="choose.emit(button.time)"
      >
        {{ button.text }}
      </button>
    }
  `,
  styleUrls: ['../../shared/buttons/times.scss', './time-buttons.component.scss'],
})
export class TimeButtons {
  readonly venue = input.required<Entity>();
  readonly times = input.required<Date[]>();
  /** The day, such as "2026-05-06". It includes the times after the following midnight, until the venue closes. */
  readonly day = input.required<string>();
  readonly chosen = input<Date | null>();
  readonly format = input.required<string>();
  readonly disabled = input(false);

  readonly choose = output<Date>();

  protected readonly buttons = computed(() =>
    this.times()
      .map((time) => {
        const clock = clockAt(this.venue(), time);
        return { time, text: clock.format(this.format()), weekday: clock.format('dddd') };
      })
      // When the clocks go back, an hour occurs twice. Its times would look the same, so each is shown once.
      .filter(({ text }, index, all) => all.findIndex((other) => other.text === text) === index),
  );
  /** The first time after midnight. The weekday is shown before it, so that guests don't come a night early. */
  protected readonly afterMidnight = computed(() =>
    this.times().find((time) => dateAt(this.venue(), time) !== this.day()),
  );
}
