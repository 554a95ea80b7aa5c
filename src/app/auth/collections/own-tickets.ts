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

/** Enough for nearly everybody: when a further page is lost, the phone's copy lacks its tickets. */
const usualPage = 100;

/** All tickets of the user, or those for one event, which have a list of their own. */
export function ownTickets(event?: Event | RepeatEvent | null, pageSize = usualPage): UserList<TicketListName> {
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
    listed: listedTickets,
  };
}

/** Tickets stay in the list for a week after their event has begun, or until it ends. */
export function listedTickets(tickets: Ticket[]): Ticket[] {
  const weekAgo = dayjs(now()).subtract(7, 'days');
  return tickets.filter((ticket) => {
    const when = ticketWhen(ticket);
    return !ticket.ticketActivasted && !!when && (weekAgo.isBefore(when.start) || !isGone(when));
  });
}

/** When the event takes place as far as it is known now; a ticket for a repeating event is for one of its dates. */
export function ticketWhen({ event, repeatEvent, eventStartTimestamp }: Ticket): When | null {
  return whenIs(repeatEvent ?? event ?? {}, { start: eventStartTimestamp });
}

const ofEvent = ({ id, type }: Event | RepeatEvent) =>
  type === EventType.REPEAT ? { repeatEventId: { eq: id } } : { eventId: { eq: id } };
