/*
 * Draws a venue's opening hours as a list and marks the current day. Both computed values start
 * from the `venue` input: `days` turns its record into rows, and `today` gives the name that a row
 * must have to get `aria-current`. The styles select the bold row by that same attribute, so what
 * is seen and what a screen reader announces can't drift apart.
 */
import { Component, computed, input } from '@angular/core';
import type { DayHours } from 'app/api/models/opening-hours';
import { now } from 'app/core/clock';
import { weekdayAt } from 'app/core/utils/helpers/weekday';
import { SharedModule } from '../shared.module';
import type { VenueWithHours } from './opening-hours';
import { TimeIntToStringPipe } from './time-int-to-string.pipe';

/** A venue's opening hours for the week: one row for each day, today's in bold. */
@Component({
  selector: 'week-hours',
  imports: [SharedModule, TimeIntToStringPipe],
  template: `
    <dl>
      @for (day of days(); track day.name) {
        <div [attr.aria-current]="day.name === today() ? 'date' : null">
          <dt>{{ 'COMMON.' + day.name | translate }}</dt>
          <dd>
            @if (!day.hours?.closed && !day.hours?.fullDay) {
              {{ day.hours?.open | timeIntToString }} - {{ day.hours?.close | timeIntToString }}
            }
            @if (day.hours?.closed) {
              {{ 'EVENTS.venueClosed' | translate }}
            }
            @if (day.hours?.fullDay) {
              {{ 'EVENTS.openAllDay' | translate }}
            }
          </dd>
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      display: block;
    }

    dl {
      margin: 0;
    }

    /* With large text, the hours move below the day. */
    div {
      display: flex;
      flex-wrap: wrap;
      column-gap: var(--zelk-space-3);
      padding-block: var(--between-days, 0);
      color: var(--zelk-muted);
    }

    dd {
      margin-inline-start: auto;
    }

    [aria-current] {
      color: var(--ion-text-color);
      font-weight: 700;
    }
  `,
})
export class WeekHours {
  /**
   * If it is null or not set, `days` spreads undefined into an empty object, and the list has no
   * rows.
   */
  readonly venue = input<VenueWithHours>();

  /**
   * Must give a name as used for the keys of `openHours`, since the template compares the two. The
   * venue is passed too, as its location determines the time zone.
   */
  protected readonly today = computed(() => weekdayAt(this.venue(), now()));
  /** The weekdays, in the order in which the venue's record lists them. */
  protected readonly days = computed(() =>
    Object.entries<DayHours | null>({ ...this.venue()?.openHours }).map(([name, hours]) => ({ name, hours })),
  );
}
