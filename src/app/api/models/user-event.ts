import type { EventType, RecordStatus } from '../enums/app-enums';
import type { Event, RepeatEvent } from './event';
import type { PushSubscription } from './push-subscription';
import type { User } from './user';

export interface UserEventDocument {
  title?: string | null;
  type?: string | null;
  url?: string | null;
}

/** A user's attendance of an event. */
export interface UserEvent {
  id?: string;
  userId?: string | null;
  userName?: string | null;
  /** The event's id; "na" if the event repeats, since `repeatEventId` is set then. */
  eventId?: string | null;
  /** The id of the repeating event; "na" if the event takes place only once. */
  repeatEventId?: string | null;
  repeatEventOccurenceId?: string | null;
  type?: EventType | null;
  title?: string | null;
  /** The start of the event, in milliseconds. */
  eventDate?: number | null;
  /** "INACTIVE" once the user no longer goes to the event. */
  status?: RecordStatus | null;
  /** The ids of the user's requests for a table at the event. */
  tablesBooked?: string[] | null;
  plusOnesRemaining?: number | null;
  authCode?: string | null;
  checkInDate?: string | null;
  subscriptionActive?: boolean | null;
  subscriptionArn?: string | null;
  subscriptionArns?: string[] | null;
  pushSubscriptions?: PushSubscription[] | null;
  documents?: UserEventDocument[] | null;
  owners?: (string | null)[] | null;
  createdAt?: number | null;
  updatedAt?: number | null;
  event?: Event | null;
  repeatEvent?: RepeatEvent | null;
  user?: User | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userEvents: UserEvent;
  }
}
