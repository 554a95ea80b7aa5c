import { getUserEventsQuery } from 'app/api/documents/user-events';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { UserEvent } from 'app/api/models/user-event';
import type { UserList } from 'app/auth/collections/user-list';
import { dayjs } from 'app/core/utils/helpers/dates';

/** The events that the user goes to or is invited to, from today on. */
export const ownEvents: UserList<'userEvents'> = {
  name: 'userEvents',
  isSaved: true,
  document: getUserEventsQuery,
  variables: (id, page) => ({ id, eventDate: { ge: dayjs().startOf('day').valueOf() }, ...page }),
  pageOf: (user) => user.userEvents,
  listed: listedEvents,
};

/** Events that the user hasn't declined or removed, and that weren't called off. */
export function listedEvents(userEvents: UserEvent[]): UserEvent[] {
  const { INACTIVE, DELETED } = RecordStatus;
  return userEvents.flatMap((userEvent) => {
    const event = userEvent.event ?? userEvent.repeatEvent;
    const isGone = userEvent.status === INACTIVE || userEvent.status === DELETED || event?.status === DELETED;
    return event && !isGone ? { ...userEvent, event } : [];
  });
}
