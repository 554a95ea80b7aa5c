/*
 * Shows free times as buttons, with the weekday as a heading where the date changes, and passes
 * the chosen time to the parent through the two-way `chosen`. It scrolls itself into view once
 * rendered, and later the button that was clicked.
 */
import { Component, ElementRef, afterNextRender, inject, input, model } from '@angular/core';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';

/** The times at which a table is free, to choose one. */
@Component({
  selector: 'free-times',
  imports: [SharedModule],
  template: `
    <h2>Select an available slot:</h2>
    <div class="times">
      @for (time of times(); track time.getTime()) {
        @if (isNewDay(time, times()[$index - 1] ?? day())) {
          <h3>{{ text(time, 'dddd') }}</h3>
        }
        <ion-button
          [fill]="time === chosen() ? 'solid' : 'outline'"
          [attr.aria-pressed]="time === chosen()"
          [disabled]="disabled()"
          (click)="choose(time, $event)"
        >
          {{ text(time, 'h:mm a') }}
        </ion-button>
      } @empty {
        <p role="status">There is no avaiable slots at your requested time, maybe try another...</p>
      }
    </div>
  `,
  styleUrl: './free-times.component.scss',
})
export class FreeTimes {
  readonly times = input.required<Date[]>();
  /** The day whose night it is. */
  readonly day = input.required<Date>();
  /**
   * Must be one of the `Date` objects in `times`: the template compares with `===`, so an equal
   * time in another object marks no button.
   */
  readonly chosen = model<Date>();
  readonly disabled = input(false);

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    afterNextRender(() => scrollTo(nativeElement));
  }

  protected text(time: Date, format: string): string {
    return dayjs(time).format(format);
  }

  /** Its name is told, or somebody comes a night early. */
  protected isNewDay(time: Date, before: Date): boolean {
    // The first time is compared with `day`, so an evening starts without a heading, while 00:00
    // after 23:45 gets one.
    return !dayjs(time).isSame(before, 'day');
  }

  protected choose(time: Date, { target }: Event): void {
    this.chosen.set(time);
    scrollTo(target as Element);
  }
}

function scrollTo(element: Element): void {
  // With "nearest", an element that is already fully visible doesn't move.
  element.scrollIntoView({ block: 'nearest', behavior: isMotionReduced() ? 'auto' : 'smooth' });
}
