import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dateRange, dateText } from 'app/core/utils/helpers/date-texts';
import { daysAndHours } from 'app/shared/event-dates/event-days';
import { type When, whenIs } from 'app/shared/event-dates/when-is';

/** The date of an event. For a repeating event, its days and hours. */
export function eventWhen(event: AnyEvent): string {
  if (event.type === EventType.REPEAT) return daysAndHours(event);
  const when = whenIs(event);
  return when ? dateAndHours(when) : '';
}

/** "5th Mar 8:00pm - 11:30pm" */
export function dateAndHours({ start, end, place }: When): string {
  return end ? `${dateRange(start, end, null, place)}` : dateText(start, 'Do MMM h:mma', place);
}
