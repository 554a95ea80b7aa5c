import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type EventDate, eventDate, fromStart } from 'app/shared/event-dates/event-date';

/** When the user goes: a repeating event has a chosen date, or else the next one. */
export function attendedDate(event: AnyEvent, date?: Date | null, occurrence?: Occurence | null): EventDate | null {
  const chosen = dayjs(occurrence?.startDate ?? date ?? null);
  if (event.type !== EventType.REPEAT || !chosen.isValid()) return eventDate(event);
  const { endDate } = occurrence ?? event.occurences?.items.find(({ startDate }) => chosen.isSame(startDate)) ?? {};
  return endDate ? { start: chosen.toDate(), end: new Date(endDate) } : fromStart(chosen, event.endTime);
}
