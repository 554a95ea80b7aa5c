/*
 * Loads the full page of a dated or repeating event, either by id or by the username in its short
 * URL. The text is composed in layers: ticket settings go into the common details, and these go
 * into one page selection per kind of event. A change to the common details reaches the four page
 * queries, while the two page selections hold what differs. The constants must keep their order,
 * since a template reads the ones above it as the module loads.
 */
import type { Event, RepeatEvent } from '../models/event';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';
import {
  address,
  eventTables,
  menu,
  occurences,
  ticketVariation,
  timeline,
  timelineWithPlaces,
  video,
  weeklyHours,
} from './selections';

/**
 * Here price is an object with an amount and a currency, unlike the plain price field of the event
 * around it.
 */
const ticketConfig = `
  title description images disclaimer customEmailMessage quantity amountSold maxPerUser
  price { price currency { code name symbol } }
  variations { ${ticketVariation} }
`;

/**
 * Holds only fields that both kinds of event have. A field that one type lacks would make the
 * server reject that type's whole document, not just skip the field.
 */
const eventDetails = `
  id title subtitle username type status ownerType promoterIds entityId publisherId city
  description rules categories isOnlineEvent logo images video buyTicketUrl price
  phone whatsappNumber attending menuImages createdAt updatedAt
  address { ${address} }
  location { lat lon }
  videoData { ${video} }
  pageVideos { ${video} }
  config { canBuyTickets ticketConfig { ${ticketConfig} } }
  menu { ${menu} }
  menuUrlList { title url } menuPDFList { title url } features { title icon }
  eventFeatures { title description images bookUrl status } extraInfo { title content }
  checklist { title listItems } sponsors { id title logo desc }
  timelines { ${timelineWithPlaces} }
`;

/**
 * Adds the parts that belong to a dated event: its times, tables and sold counters.
 */
const eventPage = `
  ${eventDetails}
  genres dateTime startDate endDate
  entity {
    id title username city area categories phone whatsappNumber email websiteUrl canMessage logo images reviewRating
    reviewCount verified
    address { ${address} }
    location { lat lon } features { title icon }
  }
  publisher {
    id cognitoUsername businessName logo email phone whatsappNumber canMessage stripeConnectId
    country { alpha2Code } currency { code name symbol }
  }
  tables { ${eventTables} }
  variations { items { id eventId variationRuleId amountSoldCounter isSoldOut } nextToken }
`;

/**
 * Adds weekly hours and occurrences in place of dates and tables. The nested venue comes without
 * reviewCount and verified, which the dated page does select.
 */
const repeatEventPage = `
  ${eventDetails}
  closingTime canBook ${weeklyHours}
  entity {
    id title username city area categories phone whatsappNumber email websiteUrl canMessage logo images reviewRating
    address { ${address} }
    location { lat lon } features { title icon }
  }
  publisher {
    id cognitoUsername businessName logo email phone whatsappNumber websiteUrl canMessage stripeConnectId
    country { alpha2Code } currency { code name symbol }
  }
  occurences { ${occurences} }
`;

export const eventPageQuery: Query<Event | null> = `
  query GetEvent($id: ID!) {
    getEvent(id: $id) { ${eventPage} }
  }
`;

/**
 * The lookup goes through an index, so it returns a list even for one event, and an unknown
 * username gives no items where the read by id gives null. As $filter runs after $limit, a limit
 * of 1 can return nothing although a later row matches.
 */
export const eventBySlugQuery: Query<PagedList<Event>> = `
  query EventShortUrlQuery(
    $username: String, $sortDirection: ModelSortDirection, $filter: ModelEventFilterInput, $limit: Int,
    $nextToken: String
  ) {
    eventShortUrlQuery(
      username: $username, sortDirection: $sortDirection, filter: $filter, limit: $limit, nextToken: $nextToken
    ) {
      items { ${eventPage} }
      nextToken
    }
  }
`;

export const repeatEventPageQuery: Query<RepeatEvent | null> = `
  query GetRepeatEvent($id: ID!) {
    getRepeatEvent(id: $id) { ${repeatEventPage} }
  }
`;

/**
 * genres is added here, outside the shared selection, so the same event read by id comes without
 * it.
 */
export const repeatEventBySlugQuery: Query<PagedList<RepeatEvent>> = `
  query RepeatEventShortUrlQuery(
    $username: String, $sortDirection: ModelSortDirection, $filter: ModelRepeatEventFilterInput, $limit: Int,
    $nextToken: String
  ) {
    repeatEventShortUrlQuery(
      username: $username, sortDirection: $sortDirection, filter: $filter, limit: $limit, nextToken: $nextToken
    ) {
      items { genres ${repeatEventPage} }
      nextToken
    }
  }
`;

/** Reads only the line-ups of an event. */
export const eventTimelinesQuery: Query<Event | null> = `
  query GetTimelinesByEvent($id: ID!) {
    getEvent(id: $id) { timelines { ${timeline} } }
  }
`;
