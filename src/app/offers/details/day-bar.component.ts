import { Component, computed, input } from '@angular/core';
import type { DayCode } from 'app/api/models/day-code';
import { SharedModule } from 'app/shared/shared.module';
import { offerDays } from '../availability/offer-availability';

/** Shows the seven weekdays: the days of an offer stand out, the others are struck through. */
@Component({
  selector: 'day-bar',
  imports: [SharedModule],
  template: `
    @for (day of [0, 1, 2, 3, 4, 5, 6]; track day) {
      <span [class.available]="available().includes(day)">{{ 'COMMON.daysShort.' + day | translate }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(7, minmax(0, 1fr));
      gap: var(--zelk-space-1);
    }

    span {
      padding: var(--zelk-space-2) 0;
      border-radius: var(--zelk-radius-small);
      color: var(--zelk-muted);
      font-size: min(0.8125rem, 3.5vw); /* fits seven days side by side on every phone */
      font-weight: 650;
      text-align: center;
      text-decoration: line-through;
    }

    .available {
      background: var(--ion-color-dark);
      color: var(--ion-color-dark-contrast);
      text-decoration: none;
    }
  `,
  // Hidden from screen readers: the days are listed in words further down.
  host: { 'aria-hidden': 'true' },
})
export class DayBar {
  readonly days = input<DayCode[] | null>();

  protected readonly available = computed(() => offerDays(this.days()));
}
