import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import type { SharedItem } from 'app/core/utils/share-link';
import { daysAndHours, startsByDay } from 'app/shared/event-dates/event-days';
import { type When, isGone, whenIs } from 'app/shared/event-dates/when-is';
import { dateAndHours, eventWhen } from './event/event-when';

/** An event as friends get it: the preview of its link says when it is on. `ownDate` tells when the user goes. */
export const sharedEvent = (event: AnyEvent, ownDate?: () => When | null): SharedItem => ({
  ...event,
  when: () => whenShared(event, ownDate?.()),
});

/**
 * The date on which friends can come along; else the next one of a repeating event, which its page knows; from a list
 * its days: "Friday, Saturday 22:00-02:00".
 */
function whenShared(event: AnyEvent, ownDate?: When | null): string {
  if (ownDate && !ownDate.hasChanged && !isGone(ownDate)) return dateAndHours(ownDate);
  const { type, startDate, daysOfWeek, startTime, endTime } = event;
  if (type !== EventType.REPEAT) return eventWhen(event);
  const next = startDate ? whenIs(event) : null;
  if (next) return dateAndHours(next);
  if (startsByDay(event)) return daysAndHours(event);
  return `${dayNames(daysOfWeek ?? [])} ${[startTime, endTime].filter(Boolean).join('-')}`;
}
