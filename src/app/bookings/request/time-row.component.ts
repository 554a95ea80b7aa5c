import { Component, ElementRef, afterRenderEffect, computed, inject, input, output } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { whenVisible } from 'app/shared/visibility';

/** The times of a night to choose from, in a row to swipe along. */
@Component({
  selector: 'time-row',
  imports: [SharedModule],
  template: `
    @for (time of times(); track time.getTime()) {
      @if (time === afterMidnight()) {
        <b>{{ time | date: 'EEEE' }}</b>
      }
      <button type="button" class="time" [attr.aria-pressed]="time === chosen()" (click)="choose.emit(time)">
        {{ time | date: 'HH:mm' }}
      </button>
    }
  `,
  styleUrl: './time-row.component.scss',
  host: { role: 'group' },
})
export class TimeRow {
  readonly times = input.required<Date[]>();
  /** On which the night begins. */
  readonly day = input.required<Date>();
  readonly chosen = input<Date | null>();

  readonly choose = output<Date>();

  /** The first time of the next day, which stands behind its name so that nobody comes a night early. */
  protected readonly afterMidnight = computed(() =>
    this.times().find((time) => time.getDate() !== this.day().getDate()),
  );

  private readonly chosenTime = computed(() => this.chosen()?.getTime());
  private readonly night = computed(() => this.day().getTime());

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect((onCleanup) => {
      this.night();
      this.chosenTime();
      // What is still hidden can't scroll.
      const stop = whenVisible(row, () => {
        const button = row.querySelector<HTMLElement>('[aria-pressed=true]');
        row.scrollLeft = button ? button.offsetLeft - (row.clientWidth - button.offsetWidth) / 2 : 0;
      });
      onCleanup(stop);
    });
  }
}
