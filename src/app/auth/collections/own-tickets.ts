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

/**
 * Describes the list of all the user's tickets. If an event is given, describes the separate list of the tickets for
 * that event.
 */
export function ownTickets(event?: Event | RepeatEvent | null, pageSize?: number): UserList<TicketListName> {
  return {
    name: event ? `userTickets-${event.id}` : 'userTickets',
    isSaved: true,
    // Load and save all pages: the user may have the tickets of many friends, and be offline at the door.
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

/**
 * Selects the tickets to list: valid, unused, and for an event that isn't long over. For a repeating event, the date
 * isn't checked: the occurrence may have been postponed, and only the list of the user's events contains its new
 * date.
 */
export function keptTickets(tickets: Ticket[]): Ticket[] {
  return tickets.filter((ticket) => {
    const { ticketActivasted, event, repeatEvent, eventStartTimestamp: start } = ticket;
    const isKept = !!repeatEvent || isTicketListed(whenIs(event ?? {}, { start }));
    return isValid(ticket) && !ticketActivasted && isKept;
  });
}

/** Whether the ticket is valid: false once the organiser has withdrawn it. A used ticket stays valid. */
export const isValid = ({ status }: Ticket) => status !== RecordStatus.INACTIVE && status !== RecordStatus.DELETED;

/** Whether a ticket is still listed: for a week after its event begins, or until the event ends if that is later. */
export function isTicketListed(when: When | null): when is When {
  return !!when && (dayjs(now()).subtract(7, 'days').isBefore(when.start) || !isGone(when));
}

const ofEvent = ({ id, type }: Event | RepeatEvent) =>
  type === EventType.REPEAT ? { repeatEventId: { eq: id } } : { eventId: { eq: id } };
