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

/** An event that the user goes to or is invited to, be it a dated one or one date of a repeated one. */
export interface OwnEvent extends UserEvent {
  event: AnyEvent & Pick<LoadedEvent, 'imagePrefixType'>;
  /** The news, the latest first; nothing before the event's page was opened. With an `error` they may be old. */
  updates?: PagedList<Update> | null;
}

/** As the list shows it. */
export type ListedOwnEvent = OwnEvent & PlannedEvent;

/** What can change about an event once it is among the user's. */
export type OwnEventChange = Pick<UserEvent, 'status' | 'subscriptionActive' | 'pushSubscriptions'>;

/** Where the store keeps what the page of an event shows; the phone has a copy. */
export const ownEventSlot = (userEventId: string) => userEventId as `${string}#${string}`;

/** The id that an event's news are counted under: a push about a repeated event doesn't tell the user's date. */
export const newsCounter = ({ id, event }: OwnEvent): string => getUserEventId(id!.split('#', 1)[0], event.id!);

/** What the list shows of the user's events. Some may have ended or been called off since it was read. */
export function eventsToCome(userEvents: UserEvent[]): ListedOwnEvent[] {
  return plannedEvents(userEvents).map((planned) => ({ ...planned, eventDate: planned.when.start.getTime() }));
}

/** Whether the event, or the user's date of a repeating one, has taken place. */
export function isOwnEventOver(ownEvent: OwnEvent): boolean {
  const when = ownWhen(ownEvent);
  return !!when && isGone(when);
}

/** Whether the day of an event has come: a party after midnight belongs to the evening before. */
export function hasDayCome(when: When, at = now()): boolean {
  const { place, day, start } = when;
  return (isWholeDay(when) ? day : dayOf(start, place)) <= dayOf(at, place);
}

/** Whoever goes to an event gets its notifications on the phones that they have, unless they have switched them off. */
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
