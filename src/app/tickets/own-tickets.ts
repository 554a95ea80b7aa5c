import { listUserTicketsQuery } from 'app/api/documents/tickets';
import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import type { Event, RepeatEvent } from 'app/api/models/event';
import type { Ticket } from 'app/api/models/ticket';
import type { UserList } from 'app/auth/collections/user-list';
import { dayjs } from 'app/core/utils/helpers/dates';

export type TicketListName = 'userTickets' | `userTickets-${string}`;

/** All tickets of the user, or those for one event, which have a list of their own. */
export function ownTickets(event?: Event | RepeatEvent | null, pageSize?: number): UserList<TicketListName> {
  return {
    name: event ? `userTickets-${event.id}` : 'userTickets',
    isSaved: true,
    pageSize,
    document: listUserTicketsQuery,
    variables: (userId, page) => {
      const filter = { status: { ne: RecordStatus.INACTIVE }, ...(event && ofEvent(event)) };
      return { userId, eventStartTimestamp: { gt: earliest() }, sortDirection: 'ASC', filter, ...page };
    },
    listed: listedTickets,
  };
}

/** A saved copy may hold tickets that were still good when it was made. */
export function listedTickets(tickets: Ticket[]): Ticket[] {
  return tickets
    .filter(({ ticketActivasted, eventStartTimestamp }) => !ticketActivasted && (eventStartTimestamp ?? 0) > earliest())
    .map((ticket) => ({
      ...ticket,
      month: ticket.month ?? dayjs(ticket.eventStartTimestamp ?? undefined).format('MMMM'),
    }));
}

/** Tickets stay in the list for a week after their event has begun. */
const earliest = () => dayjs().subtract(7, 'days').valueOf();

const ofEvent = ({ id, type }: Event | RepeatEvent) =>
  type === EventType.REPEAT ? { repeatEventId: { eq: id } } : { eventId: { eq: id } };
