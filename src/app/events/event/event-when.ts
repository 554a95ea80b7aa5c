import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dateRange, dateText } from 'app/core/utils/helpers/date-texts';
import { timeSpan } from 'app/shared/event-dates/clock-text';
import { eventDays } from 'app/shared/event-dates/event-days';

/** The date of an event, or the days and hours of a repeating one. */
export function eventWhen(event: AnyEvent): string {
  const { type, startDate, endDate, startTime, endTime } = event;
  if (type === EventType.REPEAT) {
    return [eventDays(event, true), timeSpan(startTime, endTime)].filter(Boolean).join(' · ');
  }
  if (!startDate) return '';
  return endDate ? dateRange(startDate, endDate) : dateText(startDate, 'Do MMM h:mma');
}
