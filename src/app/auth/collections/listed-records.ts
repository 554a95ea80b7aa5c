import { RecordStatus } from 'app/api/enums/app-enums';
import type { Bookings, TableBookingRequest } from 'app/api/models/booking';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import type { ClaimedOffer } from 'app/api/models/offer';
import type { UserWishListLink } from 'app/api/models/place-collection';
import type { Subscriber } from 'app/api/models/subscriber';
import type { Ticket } from 'app/api/models/ticket';
import type { UserEvent } from 'app/api/models/user-event';
import { dayjs } from 'app/core/utils/helpers/dates';
import { isUsedUp } from 'app/offers/is-used-up';

// What the user's lists hold of the records that arrive, and how. An answer may have left before the user changed
// something: then what is `shown` knows more.

export function listedBookings(bookings: Bookings[]): Bookings[] {
  return bookings.map((booking) => ({ ...booking, month: monthOf(booking.dateTimestamp) }));
}

/** Without what the user has declined or removed, and without what was called off. */
export function listedEvents(userEvents: UserEvent[]): UserEvent[] {
  const { INACTIVE, DELETED } = RecordStatus;
  return userEvents.flatMap((userEvent) => {
    const event = userEvent.event ?? userEvent.repeatEvent;
    const isGone = userEvent.status === INACTIVE || userEvent.status === DELETED || event?.status === DELETED;
    return event && !isGone ? { ...userEvent, event } : [];
  });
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

export function listedOffers(claims: ClaimedOffer[], shown: ClaimedOffer[] = []): ClaimedOffer[] {
  const activated = new Map(shown.map((claim) => [claim.id, claim.activated]));
  return claims
    .map((claim) => ({ ...claim, activated: claim.activated ?? activated.get(claim.id) }))
    .filter((claim) => claim.offer && !isUsedUp(claim));
}

/** A card whose business is gone shows nothing and leads nowhere. */
export const listedLoyaltyCards = (cards: LoyaltyCard[]) => cards.filter(({ publisher }) => publisher);

/** A membership whose list is gone leads nowhere. */
export const listedPlacesLists = (links: UserWishListLink[]) => links.filter(({ list }) => list);

/** The backend doesn't list those yet that are still being made. */
export function listedFollows(follows: Subscriber[], shown: Subscriber[] = []): Subscriber[] {
  const isNew = ({ id, status }: Subscriber) =>
    status === RecordStatus.PENDING && !follows.some((follow) => follow.id === id);
  const isThere = ({ publisher, entity }: Subscriber) => (publisher ?? entity)?.status !== RecordStatus.DELETED;
  return [...shown.filter(isNew), ...follows.filter(isThere)];
}

/** A record without a date goes with the current month. */
function monthOf(time: number | null | undefined): string {
  return dayjs(time ?? undefined).format('MMMM');
}
