import { getUserEventsQuery } from 'app/api/documents/user-events';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { isGoing } from 'app/api/models/is-going';
import type { UserEvent } from 'app/api/models/user-event';
import { earliestRecordedDate } from 'app/auth/collections/earliest-recorded-date';
import type { UserList } from 'app/auth/collections/user-list';
import { type When, isGone } from 'app/shared/event-dates/when-is';
import { ownWhen } from './own-when';

/** The events that the user goes to or is invited to, until they end. Includes invitations that the user declined. */
export const ownEvents: UserList<'userEvents'> = {
  name: 'userEvents',
  isSaved: true,
  // Load all pages: the phone schedules reminders for all of the user's events.
  isWhole: true,
  document: getUserEventsQuery,
  variables: (id, page) => ({ id, eventDate: { ge: earliestRecordedDate() }, ...page }),
  pageOf: (user) => user.userEvents,
  listed: listedEvents,
  goesByPlaces: true,
};

/** One of the user's events, with its current date and time. */
export interface PlannedEvent extends UserEvent {
  event: AnyEvent;
  when: When;
}

/** Leaves out events that are over, that the user has declined or removed, or that the organiser has cancelled. */
export function plannedEvents(userEvents: UserEvent[]): PlannedEvent[] {
  return eventsAhead(userEvents).filter(({ status }) => status !== RecordStatus.INACTIVE);
}

/**
 * The events that the store's list contains: those of `plannedEvents`, and declined invitations, which the user can
 * still accept. They lack the field `when`, because the store doesn't save it.
 */
export function listedEvents(userEvents: UserEvent[]): UserEvent[] {
  return eventsAhead(userEvents)
    .filter((userEvent) => userEvent.status !== RecordStatus.INACTIVE || isInvitation(userEvent))
    .map(({ when: _when, ...userEvent }) => userEvent);
}

/** Whether the user is invited to a private event, but doesn't go. The user can accept even after declining. */
export const isInvitation = (userEvent: UserEvent & { event: AnyEvent }) =>
  userEvent.event.status === RecordStatus.PRIVATE && !isGoing(userEvent);

/** Leaves out events that are over, or that the organiser has cancelled. */
function eventsAhead(userEvents: UserEvent[]): PlannedEvent[] {
  return userEvents.flatMap((userEvent) => {
    const event = userEvent.event ?? userEvent.repeatEvent;
    const isOff = [userEvent.status, event?.status].includes(RecordStatus.DELETED);
    const when = event && ownWhen({ ...userEvent, event });
    return when && !isOff && !isGone(when) ? { ...userEvent, event, when } : [];
  });
}
