/*
 * Holds the GraphQL documents for booking a table at a venue: reading the venue's booking
 * settings, finding tables, and reading, creating, changing and deleting bookings. The constants
 * are plain text, typed with the shape of the root field's value, so the selected fields and the
 * type argument have to be kept in step by hand. Shared selections are spliced in when the module
 * loads, so what is sent is one complete document. The mutations return just an id; a caller who
 * needs the saved record reads it again with the queries.
 */
import type { BookableTable, Bookings } from '../models/booking';
import type { Entity } from '../models/entity';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';
import { address, openHours } from './selections';

/**
 * Fetches the venue, its booking rules and its tables' ids and statuses in one request. The result
 * is null when no venue has the id. bookingTables is given no limit, so the server's default page
 * size applies to it.
 */
export const venueToBookQuery: Query<Entity | null> = `
  query GetEntity($id: ID!) {
    getEntity(id: $id) {
      id title nickname status logo images city publisherId phone email websiteUrl bookingUrl minBookingLimit
      maxBookingLimit
      address { ${address} }
      location { lat lon }
      openHours { ${openHours} }
      config {
        canBook
        bookingConfig {
          type bookingProvider bookingProviderUsername bookingEmails bookingPhoneNumber canAutoBook bookingDurationMins
          bookingTypes { title desc }
        }
      }
      publisher { id cognitoUsername phone }
      bookingTables { items { id status } }
    }
  }
`;

/**
 * $dateTimestamp is a key condition and narrows what is read, while $filter is applied to rows
 * already read. With a $limit of 20 and a filter that keeps 3 of them, the page holds 3 items and
 * can still carry a nextToken, so a short or empty page doesn't mean the end.
 */
export const listUserBookingsQuery: Query<PagedList<Bookings>> = `
  query ListUserBookings(
    $userId: ID, $dateTimestamp: ModelFloatKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelBookingsFilterInput, $limit: Int, $nextToken: String
  ) {
    listUserBookings(
      userId: $userId, dateTimestamp: $dateTimestamp, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items {
        id userId userName entityId entityTitle publisher dateTime dateTimestamp dateString timeString people status
        durationInMinutes tableId confirmed notes venueNotes owners ttl createdAt updatedAt
        entity {
          id title subtitle phone internationalPhoneNumber whatsappNumber email canMessage logo bookingUrl
          minBookingLimit maxBookingLimit menuImages updatedAt
          address { title ${address} }
          location { lat lon }
        }
        user {
          id cognitoUsername role firstName lastName email phone dob city locale categories profilePicture points
          accumulatedPoints subscibedToEmails termsSigned allowNotifications allowLocation allowPersonalisation
          allowCalendar createdAt updatedAt
        }
      }
      nextToken
    }
  }
`;

/**
 * Selects contact, payment and artist details that the list leaves out, but not the nested user,
 * so the two results can't stand in for each other.
 */
export const getBookingsQuery: Query<Bookings | null> = `
  query GetBookings($id: ID!) {
    getBookings(id: $id) {
      id userId userName userEmail userPhone entityId entityTitle publisher bookingType dateTime dateTimestamp
      dateString timeString people durationInMinutes tableId status confirmed notes venueNotes provider artistId
      paymentStatus owner owners ttl
      createdAt updatedAt
      artistBookingNotes {
        isEquiptmentProvided isBirthday isBrandEvent BrandDetails genresRequired equiptmentRequired
      }
      entity { id title logo images address { ${address} } location { lat lon } }
    }
  }
`;

export const createBookingsMutation: Query<Bookings> = `
  mutation CreateBookings($input: CreateBookingsInput!, $condition: ModelBookingsConditionInput) {
    createBookings(input: $input, condition: $condition) { id }
  }
`;

/**
 * $condition is optional and makes the write depend on the stored record, for example on its
 * status still being the one the caller read. The id of the booking travels inside $input.
 */
export const updateBookingsMutation: Query<Bookings> = `
  mutation UpdateBookings($input: UpdateBookingsInput!, $condition: ModelBookingsConditionInput) {
    updateBookings(input: $input, condition: $condition) { id }
  }
`;

export const deleteBookingMutation: Query<Bookings> = `
  mutation DeleteBooking($input: DeleteBookingsInput!) {
    deleteBookings(input: $input) { id }
  }
`;

/**
 * $dateTime limits the nested bookings, not the tables, so a fully booked table is still returned
 * and the caller works out what is free. For a party of 4, maxPeople { ge: 4 } also finds a table
 * for 6, whose minPeople has yet to be checked. An empty bookings list means nothing is booked in
 * that range.
 */
export const listBookableTablesQuery: Query<PagedList<BookableTable>> = `
  query ListEntityBookingTablesByMaxPeople(
    $entityId: ID, $maxPeople: ModelIntKeyConditionInput, $dateTime: ModelStringKeyConditionInput,
    $sortDirection: ModelSortDirection, $filter: ModelBookableTableFilterInput, $limit: Int, $nextToken: String
  ) {
    listEntityBookingTablesByMaxPeople(
      entityId: $entityId, maxPeople: $maxPeople, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items {
        id tableNumber area capacity minPeople maxPeople status entityId ttl createdAt updatedAt
        availability { startTime endTime }
        bookings(dateTime: $dateTime, sortDirection: ASC, limit: 1000) {
          items { dateTime dateTimestamp status }
          nextToken
        }
      }
      nextToken
    }
  }
`;

/**
 * Takes the same date condition for a single table, and adds the id, confirmed and createdAt of
 * its bookings.
 */
export const getBookableTableQuery: Query<BookableTable | null> = `
  query GetBookableTable($id: ID!, $dateTime: ModelStringKeyConditionInput) {
    getBookableTable(id: $id) {
      id tableNumber area capacity minPeople maxPeople status entityId ttl
      bookings(dateTime: $dateTime, limit: 1000) { items { id dateTimestamp status confirmed createdAt } }
    }
  }
`;
