/*
 * Lists the events of a venue or of a publisher, with separate queries for dated and repeating
 * ones. The lists are nested under their owner, so a reader must handle a null owner before
 * reaching the page and its token. Dated events are narrowed by a numeric time range, whereas
 * repeating ones have no single date and are narrowed by status. A full agenda therefore takes two
 * requests, merged by the caller.
 */
import type { Entity } from '../models/entity';
import type { Publisher } from '../models/publisher';
import type { Query } from '../query';
import { address, eventPlace, weeklyHours } from './selections';

/**
 * Shared by the venue and publisher lists, so a repeating event has the same fields in both. It
 * carries weekly hours in place of a start date.
 */
const repeatEventRow = `
  id title subtitle type entityId publisherId city description categories closingTime images price attending
  ${weeklyHours}
  address { ${address} }
  ${eventPlace} entity { title logo images location { lat lon } }
`;

/**
 * Has no $sortDirection, so the order is the server's default for the dateTime key. A $filter runs
 * after the rows are read and can leave a page short while nextToken is set.
 */
export const venueEventsQuery: Query<Entity | null> = `
  query GetEntity(
    $id: ID!, $dateTime: ModelFloatKeyConditionInput, $filter: ModelEventFilterInput, $limit: Int, $nextToken: String
  ) {
    getEntity(id: $id) {
      events(dateTime: $dateTime, filter: $filter, limit: $limit, nextToken: $nextToken) {
        items {
          id title type categories images buyTicketUrl price dateTime startDate endDate
          ${eventPlace} entity { title logo location { lat lon } }
        }
        nextToken
      }
    }
  }
`;

export const venueRepeatEventsQuery: Query<Entity | null> = `
  query GetEntity(
    $id: ID!, $status: ModelStringKeyConditionInput, $filter: ModelRepeatEventFilterInput, $limit: Int,
    $nextToken: String
  ) {
    getEntity(id: $id) {
      repeatEvents(status: $status, filter: $filter, limit: $limit, nextToken: $nextToken) {
        items { ${repeatEventRow} }
        nextToken
      }
    }
  }
`;

/**
 * Unlike the venue's list, it lets the caller choose the order, for example descending to get the
 * latest events first.
 */
export const publisherEventsQuery: Query<Publisher | null> = `
  query GetPublisher(
    $id: ID!, $dateTime: ModelFloatKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelEventFilterInput, $limit: Int, $nextToken: String
  ) {
    getPublisher(id: $id) {
      events(
        dateTime: $dateTime, sortDirection: $sortDirection, filter: $filter, limit: $limit, nextToken: $nextToken
      ) {
        items {
          id title subtitle type entityId publisherId city description categories score images price dateTime
          startDate endDate
          address { ${address} }
          ${eventPlace}
          entity { title images location { lat lon } }
        }
        nextToken
      }
    }
  }
`;

export const publisherRepeatEventsQuery: Query<Publisher | null> = `
  query GetPublisher(
    $id: ID!, $status: ModelStringKeyConditionInput, $filter: ModelRepeatEventFilterInput, $limit: Int,
    $nextToken: String
  ) {
    getPublisher(id: $id) {
      repeatEvents(status: $status, filter: $filter, limit: $limit, nextToken: $nextToken) {
        items { ${repeatEventRow} }
        nextToken
      }
    }
  }
`;
