import { RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { PagedList } from 'app/api/models/paged-list';
import type { Update } from 'app/api/models/update';
import type { UserPushToken } from 'app/api/models/user';
import type { UserEvent } from 'app/api/models/user-event';
import { getUserEventId } from 'app/api/models/user-event-id';
import { goToPhones } from 'app/auth/pushes/push-entries';
import { now } from 'app/core/clock';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import { type PlannedEvent, plannedEvents } from 'app/events/attendance/own-events';
import { ownWhen } from 'app/events/attendance/own-when';
import type { LoadedEvent } from 'app/events/loaded-event';
import { type When, isGone, isWholeDay } from 'app/shared/event-dates/when-is';

/** An event that the user goes to or is invited to: either a single event, or one occurrence of a repeating event. */
export interface OwnEvent extends UserEvent {
  event: AnyEvent & Pick<LoadedEvent, 'imagePrefixType'>;
  /**
   * The updates about the event, the latest first. Missing until the event's page is opened. With an `error`, the
   * updates may be out of date.
   */
  updates?: PagedList<Update> | null;
}

/** An event with the data that the list of the user's events shows. */
export type ListedOwnEvent = OwnEvent & PlannedEvent;

/** The fields that the app can change in an event that is already among the user's events. */
export type OwnEventChange = Pick<UserEvent, 'status' | 'subscriptionActive' | 'pushSubscriptions'>;

/** The key under which the store keeps one of the user's events for the event's page. A copy is saved on the phone. */
export const ownEventSlot = (userEventId: string) => userEventId as `${string}#${string}`;

/**
 * The id of the counter for unread updates about an event. It contains no date, since a push notification about a
 * repeating event doesn't name the occurrence to which the user goes.
 */
export const newsCounter = ({ id, event }: OwnEvent): string => getUserEventId(id!.split('#', 1)[0], event.id!);

/**
 * The events that the list of the user's events shows. It leaves out those that are over, declined, deleted or
 * cancelled.
 */
export function eventsToCome(userEvents: UserEvent[]): ListedOwnEvent[] {
  return plannedEvents(userEvents).map((planned) => ({ ...planned, eventDate: planned.when.start.getTime() }));
}

/** Whether the event is over. For a repeating event, only the date on which the user goes counts. */
export function isOwnEventOver(ownEvent: OwnEvent): boolean {
  const when = ownWhen(ownEvent);
  return !!when && isGone(when);
}

/** Whether the day of an event has come. A party after midnight belongs to the evening before. */
export function hasDayCome(when: When, at = now()): boolean {
  const { place, day, start } = when;
  return (isWholeDay(when) ? day : dayOf(start, place)) <= dayOf(at, place);
}

/** Whether some phones of the user lack the event's notifications, although the user goes there and wants them. */
export function lacksNotifications(userEvent: OwnEvent, phones: UserPushToken[]): boolean {
  const { event, status, subscriptionActive, pushSubscriptions } = userEvent;
  const isWanted = status === RecordStatus.ACTIVE && event.status !== RecordStatus.DELETED && !!subscriptionActive;
  return isWanted && phones.length > 0 && !goToPhones(pushSubscriptions, phones);
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    [userEvent: `${string}#${string}`]: OwnEvent;
  }
}
