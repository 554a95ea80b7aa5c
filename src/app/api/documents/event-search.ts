/*
 * Searches dated and repeating events through two kinds of endpoint: the general search, which
 * takes filter, sort, limit and token separately, and list searches that take a single input
 * object. Both dated searches share one row selection, so their results can be handled by the same
 * code. The repeating searches have their own selections, a full one and a light one.
 */
import type { Event, RepeatEvent } from '../models/event';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';
import { address, eventPlace, eventVenue, menu, timelineWithPlaces, weeklyHours } from './selections';

/**
 * Ticket variations appear twice on purpose of shape: those under config hold price and quantity,
 * while those at the end hold the sold counter and sold-out flag and come as a page with its own
 * token.
 */
const eventRow = `
  id title subtitle username type status ownerType entityId publisherId city description categories genres closingTime
  images buyTicketUrl price attending menuImages dateTime startDate endDate views
  address { ${address} }
  ${eventPlace}
  config {
    canBuyTickets
    ticketConfig {
      quantity displayQuantity hideAmountLeft amountSold
      variations { id price quantity displayQuantity hideAmountLeft status }
    }
  }
  menu { ${menu} }
  menuUrlList { title url } menuPDFList { title url }
  timelines { ${timelineWithPlaces} }
  entity { ${eventVenue} }
  variations { items { id variationRuleId amountSoldCounter isSoldOut } nextToken }
`;

export const searchEventsQuery: Query<PagedList<Event>> = `
  query SearchEvents(
    $filter: SearchableEventFilterInput, $sort: SearchableEventSortInput, $limit: Int, $nextToken: String
  ) {
    searchEvents(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken) {
      items { ${eventRow} }
      nextToken
    }
  }
`;

/**
 * The search terms, and any paging, must be packed into $input, since the document declares no
 * other variable. The next page needs the token placed there too.
 */
export const eventListSearchQuery: Query<PagedList<Event>> = `
  query SearchElasticEvents($input: SearchEventsInput) {
    searchElasticEvents(input: $input) {
      items { ${eventRow} }
      nextToken
    }
  }
`;

/**
 * Differs from the dated row: weekly hours replace the start and end dates, and ticket variations
 * are left out at both levels, so stock per variation can't be read from these results.
 */
export const repeatEventListSearchQuery: Query<PagedList<RepeatEvent>> = `
  query SearchElasticRepeatedEvents($input: SearchRepeatEventsInput) {
    searchElasticRepeatedEvents(input: $input) {
      items {
        id title subtitle username type status ownerType entityId publisherId city
        description categories genres closingTime images video buyTicketUrl price canBook menuImages
        ${weeklyHours} showWeather createdAt updatedAt
        address { ${address} }
        ${eventPlace}
        config {
          canBuyTickets
          ticketConfig { quantity displayQuantity hideAmountLeft amountSold }
        }
        menu { ${menu} }
        menuUrlList { title url } menuPDFList { title url }
        timelines { ${timelineWithPlaces} }
        entity { ${eventVenue} }
      }
      nextToken
    }
  }
`;

/**
 * A light row without tickets, menus, timelines or description; open the event's own page for
 * those.
 */
export const searchRepeatEventsQuery: Query<PagedList<RepeatEvent>> = `
  query SearchRepeatEvents(
    $filter: SearchableRepeatEventFilterInput, $sort: SearchableRepeatEventSortInput, $limit: Int, $nextToken: String
  ) {
    searchRepeatEvents(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken) {
      items {
        id title username type ownerType city categories closingTime images attending ${weeklyHours}
        ${eventPlace} entity { id title username logo location { lat lon } }
      }
      nextToken
    }
  }
`;
