import { Component, computed, input, output } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { clockAt, dateAt } from '../venue-clock';

/** The times of a night at a venue, to choose one. */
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
  /** The day on which the night begins. */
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
      // In the night that puts the clocks back an hour comes twice: nobody could tell its times apart.
      .filter(({ text }, index, all) => all.findIndex((other) => other.text === text) === index),
  );
  /** The first time of the next day. That day's name stands before it, so that nobody comes a night early. */
  protected readonly afterMidnight = computed(() =>
    this.times().find((time) => dateAt(this.venue(), time) !== this.day()),
  );
}
