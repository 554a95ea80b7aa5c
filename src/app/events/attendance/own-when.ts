import type { AnyEvent } from 'app/api/models/any-event';
import type { UserEvent } from 'app/api/models/user-event';
import { dayInId } from 'app/api/models/user-event-id';
import { type When, whenIs } from 'app/shared/event-dates/when-is';

type Attendance = Pick<UserEvent, 'id' | 'eventDate' | 'repeatEventOccurenceId'> & { event: AnyEvent };

/** The time at which the user goes to the event. Uses the event's current data, since the event may have been moved. */
export function ownWhen({ id, event, eventDate, repeatEventOccurenceId }: Attendance): When | null {
  const occurenceId = repeatEventOccurenceId === 'na' ? null : repeatEventOccurenceId;
  return whenIs(event, { occurenceId, start: eventDate, day: dayInId(id) });
}
