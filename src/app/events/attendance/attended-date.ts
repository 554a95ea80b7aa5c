import { EventType } from 'app/api/enums/app-enums';
import type { Occurence } from 'app/api/models/event';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { AnyEvent } from '../any-event';
import { type EventDate, eventDate, fromStart } from '../dates/event-date';

/** When the user goes: a repeating event has a chosen date, or else the next one. */
export function attendedDate(event: AnyEvent, date?: Date | null, occurrence?: Occurence | null): EventDate | null {
  if (event.type !== EventType.REPEAT) return eventDate(event);
  if (occurrence?.startDate) {
    const { startDate, endDate } = occurrence;
    return { start: new Date(startDate), end: endDate ? new Date(endDate) : null };
  }
  const start = dayjs(date);
  return date && start.isValid() ? fromStart(start, event.endTime) : eventDate(event);
}
