import { Component, computed, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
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
    if (day !== dateAt(this.venue(), now())) return translate('BOOKING.closedOn', { day: dateText(day, 'dddd') });
    const hours = this.venue().openHours?.[weekdayOf(day)];
    return translate(hours && !hours.closed ? 'BOOKING.noMoreTimes' : 'BOOKING.closed');
  });
}
