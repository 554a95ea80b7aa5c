import type { PagedList } from '../models/paged-list';
import type { Coupon, Ticket } from '../models/ticket';
import type { Query } from '../query';
import { address, eventDates, eventPlace, timeline } from './selections';

const ticketFields = `
  id userId userName eventId eventType eventStartTimestamp bookingReference tier variation content ticketActivasted
  status owners ttl createdAt updatedAt
  price { price currency { code name symbol } }
  additionalOptions { title chosenOption }
`;

const venuePlace = `
  address { ${address} }
  location { lat lon }
`;

const place = `
  address { ${address} }
  ${eventPlace}
`;

/** The fields that the list of tickets shows, and those that help the buyer find the venue without a connection. */
const ticketRow = `
  ${ticketFields}
  event {
    id title type status images dateTime startDate endDate ${place}
    config { canBuyTickets ticketConfig { title images } }
    entity { id title ${venuePlace} }
  }
  repeatEvent {
    id title type status images ${eventDates} ${place}
    config { canBuyTickets ticketConfig { title images } }
    entity { id title ${venuePlace} }
  }
`;

const ticketEvent = `
  id title type status ownerType images phone whatsappNumber ${place}
  config {
    canBuyTickets
    ticketConfig { title description images disclaimer customEmailMessage }
  }
  timelines { ${timeline} }
  entity {
    id title phone whatsappNumber email websiteUrl canMessage logo ${venuePlace}
  }
  publisher { id businessName email phone whatsappNumber websiteUrl canMessage }
`;

export const getTicketQuery: Query<Ticket | null> = `
  query GetTicket($id: ID!) {
    getTicket(id: $id) {
      ${ticketFields}
      event { dateTime startDate endDate ${ticketEvent} }
      repeatEvent { ${eventDates} ${ticketEvent} }
    }
  }
`;

export const listUserTicketsQuery: Query<PagedList<Ticket>> = `
  query ListUserTickets(
    $userId: ID, $eventStartTimestamp: ModelFloatKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelTicketFilterInput, $limit: Int, $nextToken: String
  ) {
    listUserTickets(
      userId: $userId, eventStartTimestamp: $eventStartTimestamp, sortDirection: $sortDirection, filter: $filter,
      limit: $limit, nextToken: $nextToken
    ) {
      items { ${ticketRow} }
      nextToken
    }
  }
`;

export const listTicketsByPaymentIntentQuery: Query<PagedList<Ticket>> = `
  query ListTicketsByPaymentIntent(
    $paymentIntentId: String, $createdAt: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelTicketFilterInput, $limit: Int, $nextToken: String
  ) {
    listTicketsByPaymentIntent(
      paymentIntentId: $paymentIntentId, createdAt: $createdAt, sortDirection: $sortDirection, filter: $filter,
      limit: $limit, nextToken: $nextToken
    ) {
      items { ${ticketRow} }
      nextToken
    }
  }
`;

export const createEventTicketQuery: Query<string | null> = `
  query CreateEventTicket($arguments: AWSJSON) {
    createEventTicket(arguments: $arguments)
  }
`;

export const updateEventTicketCounterQuery: Query<string | null> = `
  query UpdateEventTicketCounter($eventId: String, $increment: Int, $env: String) {
    updateEventTicketCounter(eventId: $eventId, increment: $increment, env: $env)
  }
`;

export const listCouponsByCodeQuery: Query<PagedList<Coupon>> = `
  query ListCouponsByCode(
    $code: ID, $createdAt: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelCouponFilterInput, $limit: Int, $nextToken: String
  ) {
    listCouponsByCode(
      code: $code, createdAt: $createdAt, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items {
        id code discountType discountAmount status publisherId eventType eventId repeatEventId repeatEventOccurencId
        ttl owner createdAt updatedAt
      }
      nextToken
    }
  }
`;
