import { listUserTicketsQuery } from 'app/api/documents/tickets';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import { now } from 'app/core/clock';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type When, isGone, whenIs } from 'app/shared/event-dates/when-is';
import { earliestRecordedDate } from './earliest-recorded-date';
import type { UserList } from './user-list';

export type TicketListName = 'userTickets' | `userTickets-${string}`;

/** All tickets of the user, or those for one event, which have a list of their own. */
export function ownTickets(event?: Event | RepeatEvent | null, pageSize?: number): UserList<TicketListName> {
  return {
    name: event ? `userTickets-${event.id}` : 'userTickets',
    isSaved: true,
    // At the door, friends need their tickets, too, perhaps without a connection.
    isWhole: true,
    pageSize,
    document: listUserTicketsQuery,
    variables: (userId, page) => {
      const filter = { status: { ne: RecordStatus.INACTIVE }, ...(event && ofEvent(event)) };
      return { userId, eventStartTimestamp: { gt: earliestRecordedDate() }, sortDirection: 'ASC', filter, ...page };
    },
    listed: keptTickets,
  };
}

/** What the phone keeps: one date of a repeating event may have been put off, which only the user's events tell. */
export function keptTickets(tickets: Ticket[]): Ticket[] {
  return tickets.filter((ticket) => {
    const { ticketActivasted, event, repeatEvent, eventStartTimestamp: start } = ticket;
    const isKept = !!repeatEvent || isTicketListed(whenIs(event ?? {}, { start }));
    return isValid(ticket) && !ticketActivasted && isKept;
  });
}

/** Organisers can withdraw a ticket: nobody gets in with it any more. */
export const isValid = ({ status }: Ticket) => status !== RecordStatus.INACTIVE && status !== RecordStatus.DELETED;

/** Tickets stay in the list for a week after their event has begun, or until it ends. */
export function isTicketListed(when: When | null): when is When {
  return !!when && (dayjs(now()).subtract(7, 'days').isBefore(when.start) || !isGone(when));
}

const ofEvent = ({ id, type }: Event | RepeatEvent) =>
  type === EventType.REPEAT ? { repeatEventId: { eq: id } } : { eventId: { eq: id } };
