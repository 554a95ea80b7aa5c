import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import type { SharedItem } from 'app/core/utils/share-link';
import { daysAndHours, startsByDay } from 'app/shared/event-dates/event-days';
import { type When, isGone, whenIs } from 'app/shared/event-dates/when-is';
import { dateAndHours } from './event/event-when';

/**
 * The data for sharing an event with friends. The link and its preview contain the event's date. `ownDate` returns the
 * occurrence to share, for example the one that the user has tickets for.
 */
export function sharedEvent(event: AnyEvent, ownDate?: () => When | null): SharedItem {
  const date = () => dateShared(event, ownDate?.());
  return { ...event, when: () => whenShared(event, date()), start: () => date()?.start.getTime() };
}

/**
 * The date to share: `ownDate` if it is still to come, otherwise the event's next date. Null if the next date is
 * unknown, as for repeating events in a list.
 */
function dateShared(event: AnyEvent, ownDate?: When | null): When | null {
  if (ownDate && !ownDate.hasChanged && !isGone(ownDate)) return ownDate;
  return event.type !== EventType.REPEAT || event.startDate ? whenIs(event) : null;
}

/** The date as text. For a repeating event without a known date, its weekdays: "Friday, Saturday 22:00-02:00". */
function whenShared(event: AnyEvent, date: When | null): string {
  if (date) return dateAndHours(date);
  const { type, daysOfWeek, startTime, endTime } = event;
  if (type !== EventType.REPEAT) return '';
  if (startsByDay(event)) return daysAndHours(event);
  return `${dayNames(daysOfWeek ?? [])} ${[startTime, endTime].filter(Boolean).join('-')}`;
}
