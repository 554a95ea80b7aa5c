import { getUserEventsQuery } from 'app/api/documents/user-events';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { UserEvent } from 'app/api/models/user-event';
import { earliestRecordedDate } from 'app/auth/collections/earliest-recorded-date';
import type { UserList } from 'app/auth/collections/user-list';
import { isGone } from 'app/shared/event-dates/when-is';
import { ownWhen } from './own-when';

/** The events that the user goes to or is invited to, until they end. */
export const ownEvents: UserList<'userEvents'> = {
  name: 'userEvents',
  isSaved: true,
  // The phone reminds of all of them.
  isWhole: true,
  document: getUserEventsQuery,
  variables: (id, page) => ({ id, eventDate: { ge: earliestRecordedDate() }, ...page }),
  pageOf: (user) => user.userEvents,
  listed: listedEvents,
};

/** Events that aren't over, that the user hasn't declined or removed, and that weren't called off. */
export function listedEvents(userEvents: UserEvent[]): UserEvent[] {
  const { INACTIVE, DELETED } = RecordStatus;
  return userEvents.flatMap((userEvent) => {
    const event = userEvent.event ?? userEvent.repeatEvent;
    const isOff = userEvent.status === INACTIVE || userEvent.status === DELETED || event?.status === DELETED;
    const when = event && ownWhen({ ...userEvent, event });
    return when && !isOff && !isGone(when) ? { ...userEvent, event } : [];
  });
}
