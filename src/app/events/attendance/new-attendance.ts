import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { User } from 'app/api/models/user';
import type { UserEvent } from 'app/api/models/user-event';
import { getUserEventId } from 'app/api/models/user-event-id';
import { fullName } from 'app/core/utils/helpers/full-name';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { type When, placeOf } from 'app/shared/event-dates/when-is';

/**
 * Builds the record of a user who goes to an event. `when` is the date of the event, or of the chosen occurrence if the
 * event repeats.
 */
export function newAttendance(
  user: User,
  event: AnyEvent,
  when: When | null,
  occurenceId = when?.occurence?.id,
): UserEvent {
  const repeats = event.type === EventType.REPEAT;
  const now = Date.now();
  return {
    id: getUserEventId(user.id!, event.id!, repeats ? (when?.insteadOf ?? when?.day) : null),
    eventDate: when?.start.getTime(),
    repeatEventOccurenceId: occurenceId ?? 'na',
    eventId: repeats ? 'na' : event.id,
    repeatEventId: repeats ? event.id : 'na',
    userId: user.id,
    userName: fullName(user),
    subscriptionArns: null,
    title: event.title,
    type: repeats ? EventType.REPEAT : EventType.DEFAULT,
    status: RecordStatus.ACTIVE,
    owners: [user.cognitoUsername ?? null, event.publisher?.cognitoUsername ?? null],
    createdAt: now,
    updatedAt: now,
    subscriptionActive: true,
  };
}

/**
 * The changes to the existing record of a user who was invited or had cancelled, and now goes to the event. They
 * include the date, since the event may have been moved.
 */
export function revivedAttendance(attendance: UserEvent): UserEvent {
  const { id, eventDate, eventId, repeatEventId, repeatEventOccurenceId } = attendance;
  const { status, subscriptionActive, createdAt, updatedAt } = attendance;
  const date = { eventDate, eventId, repeatEventId, repeatEventOccurenceId };
  return { id, ...date, status, subscriptionActive, createdAt, updatedAt };
}

/**
 * The id for the attendance of a second show of the event on the same day. Contains the start time, since the usual id
 * contains only the day.
 */
export function furtherShowId({ userId, eventDate }: UserEvent, event: AnyEvent): string {
  const hour = wallClock(placeOf(event), eventDate!).format('YYYY-MM-DD-HHmm');
  return getUserEventId(userId!, event.id!, hour);
}

/** The attendance as the user's list of events shows it. */
export function listedAttendance(
  attendance: UserEvent,
  { id, firstName, lastName }: User,
  event: AnyEvent,
  tables?: string[],
): UserEvent & Pick<AnyEvent, 'publisher'> {
  return {
    ...attendance,
    tablesBooked: tables ?? null,
    event,
    repeatEvent: event.type === EventType.REPEAT ? event : null,
    user: { id, firstName, lastName },
    publisher: event.publisher,
  };
}
