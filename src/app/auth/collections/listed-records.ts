import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import type { ClaimedOffer } from 'app/api/models/offer';
import type { Subscriber } from 'app/api/models/subscriber';
import type { Ticket } from 'app/api/models/ticket';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isUsedUp } from 'app/offers/is-used-up';

// What the user's lists hold of the records that arrive, and how.

export function listedBookings(bookings: Bookings[]): Bookings[] {
  return bookings.map((booking) => ({ ...booking, month: monthOf(booking.dateTimestamp) }));
}

export function listedTables(requests: TableBookingRequest[]): TableBookingRequest[] {
  return requests.map((request) => ({ ...request, type: 'TABLE', month: monthOf(request.table?.event?.dateTime) }));
}

/** A saved copy may hold tickets that were still good when it was made. */
export function listedTickets(tickets: Ticket[]): Ticket[] {
  const earliest = earliestTicket();
  return tickets
    .filter(({ ticketActivasted, eventStartTimestamp }) => !ticketActivasted && (eventStartTimestamp ?? 0) > earliest)
    .map((ticket) => ({ ...ticket, month: ticket.month ?? monthOf(ticket.eventStartTimestamp) }));
}

/** Tickets stay in the list for a week after their event has begun. */
export function earliestTicket(): number {
  return dayjs().subtract(7, 'days').valueOf();
}

export function listedOffers(claims: ClaimedOffer[]): ClaimedOffer[] {
  return claims.filter((claim) => claim.offer && !isUsedUp(claim));
}

export function listedFollows(follows: Subscriber[]): Subscriber[] {
  return follows.filter(({ publisher, entity }) => (publisher ?? entity)?.status !== RecordStatus.DELETED);
}

/** Whether what is followed is still to be read. The follow of a venue that is gone has no details to come. */
export function lacksDetails({ entity, publisher, status }: Subscriber): boolean {
  return !entity && !publisher && (entity === undefined || status === RecordStatus.PENDING);
}

/** A record without a date goes with the current month. */
function monthOf(time: number | null | undefined): string {
  return dayjs(time ?? undefined).format('MMMM');
}
