import { Component, computed, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { hoursOf } from 'app/shared/hours/opening-hours';
import { SharedModule } from 'app/shared/shared.module';
import { dateAt } from '../venue-clock';
import { weekdayOf } from './bookable-hours';

/** Says why a venue can't be booked on a day. */
@Component({
  selector: 'no-times',
  imports: [SharedModule],
  template: `<ion-text color="danger" role="status">{{ reason() }}</ion-text>`,
})
export class NoTimes {
  readonly venue = input.required<Entity>();
  readonly day = input.required<string>();

  protected readonly reason = computed(() => {
    const day = this.day();
    const hours = this.venue().openHours?.[weekdayOf(day)];
    if (day === dateAt(this.venue(), now())) {
      return translate(hours && !hours.closed ? 'BOOKING.noMoreTimes' : 'BOOKING.closed');
    }
    // The venue is open, but perhaps for less time than a booking takes. So don't say that it is closed.
    if (hoursOf(hours)) return translate('BOOKING.noFreeTimes');
    return translate('BOOKING.closedOn', { day: dateText(day, 'dddd') });
  });
}
