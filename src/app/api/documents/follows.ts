/*
 * Reads and changes what a user follows, be it a venue or a publisher. Three reads of one
 * subscriber record go from a bare status, through notification settings, to the full profile of
 * the followed party; a fourth lists a user's subscriptions. Following and unfollowing go through
 * one call that returns a plain string, so the new state has to be read back with one of the
 * status queries.
 */
import type { Subscriber } from '../models/subscriber';
import type { User } from '../models/user';
import type { Query } from '../query';
import { address, eventSummary, offerDetails, openHours, repeatEventSummary } from './selections';

/**
 * Uses $dateTime and $repeatEventFilter without declaring them, so a document that includes this
 * text must declare both or it is invalid. Status is passed in two ways because the keys differ:
 * for events the key is the time, so status goes in the filter, while for repeat events status is
 * the key itself.
 */
const agenda = `
  events(sortDirection: DESC, dateTime: $dateTime, filter: { status: { eq: "ACTIVE" } }) {
    items { ${eventSummary} }
    nextToken
  }
  repeatEvents(status: { eq: "ACTIVE" }, filter: $repeatEventFilter) {
    items { ${repeatEventSummary} }
    nextToken
  }
`;

/**
 * The smallest read, for a follow button. A null result means there is no record, which is a
 * different answer from a record whose status says otherwise, so check both.
 */
export const followStatusQuery: Query<Subscriber | null> = `
  query GetSubscriber($id: ID!) {
    getSubscriber(id: $id) { id status }
  }
`;

export const getSubscriberStatusQuery: Query<Subscriber | null> = `
  query GetSubscriber($id: ID!) {
    getSubscriber(id: $id) { id userId status notificationsEnabled subscriptionArns }
  }
`;

/**
 * One document serves both kinds of follow, so entity and publisher are both selected and the
 * caller must expect either to be null. The agenda is included under each, and the same $dateTime
 * and $repeatEventFilter apply to both. The offers key joins type and status, which is why they
 * are given together in one eq. bookingTables is limited to 1 because it shows only whether the
 * venue has a table: 0 or 1 items, not a count.
 */
export const getSubscriberWithTargetQuery: Query<Subscriber | null> = `
  query GetSubscriber(
    $id: ID!, $dateTime: ModelFloatKeyConditionInput, $repeatEventFilter: ModelRepeatEventFilterInput
  ) {
    getSubscriber(id: $id) {
      id userId type entityId publisherId status notificationsEnabled subscriptionArns loyaltyStatus
      entity {
        id title nickname subtitle publisherId description summary categories phone internationalPhoneNumber
        whatsappNumber email websiteUrl canMessage reviewsDisabled logo images city bookingUrl minBookingLimit
        maxBookingLimit outdoorArea outdoorHeating verified offersArray createdAt updatedAt
        address { title ${address} }
        location { lat lon }
        highlights {
          title image order
          highlights { title videoUrl duration userName createdAt }
        }
        openHours { ${openHours} }
        config {
          loyaltyEnabled canMessage canBook enterVenueCheckInEnabled colorTheme emailsDisabled reviewsDisabled
          enableTrackTrace
          colourScheme { primary secondary text buttons backgrounds }
          bookingConfig {
            type bookingProvider bookingProviderUsername canAutoBook bookingDurationMins
            bookingTypes { title desc }
          }
        }
        currency { code name symbol } foodDeliveryAppLinks { title icon url }
        publisher {
          id cognitoUsername owner businessName logo
          config { isBespoke loyaltyConfig { loyaltyEnabled } }
        }
        ${agenda}
        offers(typeStatus: { eq: { type: "OFFER", status: "ACTIVE" } }) {
          items { ${offerDetails} entity { location { lat lon } } }
          nextToken
        }
        bookingTables(limit: 1) { items { id } }
      }
      publisher {
        id cognitoUsername owner role publisherType status activationDate businessName firstName lastName description
        logo email phone whatsappNumber websiteUrl canMessage reviewsDisabled updatedAt
        address { title ${address} }
        country { name flag alpha2Code alpha3Code callingCodes timezones region }
        currency { code name symbol }
        config {
          isBespoke
          loyaltyConfig {
            loyaltyEnabled loyaltyPointCurrencyValue logo useMainLogo color text textPosition customCardDesignUrl
            tiers { id title desc color benefits pointsRequired minSpend birthdayGift }
          }
        }
        ${agenda}
      }
    }
  }
`;

/**
 * Rows carry just enough to draw a list, with the venue or the publisher nested. Open one through
 * getSubscriberWithTargetQuery to get the rest.
 */
export const getUserSubscriptionsQuery: Query<User | null> = `
  query GetUser($id: ID!, $status: ModelStringKeyConditionInput, $limit: Int, $nextToken: String) {
    getUser(id: $id) {
      subscriptions(status: $status, sortDirection: DESC, limit: $limit, nextToken: $nextToken) {
        items {
          id userId type entityId publisherId status notificationsEnabled
          entity { id title status city categories logo images }
          publisher { id cognitoUsername status businessName logo }
        }
        nextToken
      }
    }
  }
`;

/**
 * $subscribe chooses the direction, so true and false use the same document. The variables are all
 * nullable, so GraphQL accepts a call with one left out and the caller has to make sure the needed
 * ids are set. $tokens is a list of typed objects, not JSON text.
 */
export const subscribeToFromQuery: Query<string> = `
  query SubscribeToFrom(
    $parentId: ID, $subscribe: Boolean, $type: String, $userId: ID, $zelkfluencerId: ID,
    $zelkfluencerFollowerCount: Float, $cognitoUsername: String, $userFullName: String, $tokens: [UserPushTokenInput],
    $onlySNS: Boolean, $env: String
  ) {
    subscribeToFrom(
      parentId: $parentId, subscribe: $subscribe, type: $type, userId: $userId, zelkfluencerId: $zelkfluencerId,
      zelkfluencerFollowerCount: $zelkfluencerFollowerCount, cognitoUsername: $cognitoUsername,
      userFullName: $userFullName, tokens: $tokens, onlySNS: $onlySNS, env: $env
    )
  }
`;
