/*
 * Reads one publisher by id, either as a profile with events, repeat events and reviews, or as the
 * parent of its venues. Both documents go through getPublisher and hang their rows on the
 * publisher, so a null publisher leaves no rows to read. The profile is put together from shared
 * selections, so a change to one of those alters this query too, while the venue query names its
 * fields itself.
 */
import type { Publisher } from '../models/publisher';
import type { Query } from '../query';
import { address, eventPlace, eventVenue, socials, timeline, weeklyHours } from './selections';

/**
 * The variables after id act on events alone: repeatEvents is fixed to ACTIVE, and reviews takes
 * no arguments. Asking for the next page of events therefore loads the profile, repeat events and
 * reviews again, and adding those to what is already held would double them. eventPlace and
 * weeklyHours stand without braces around them, so each has to hold complete fields, unlike
 * address or timeline.
 */
export const promoterProfileQuery: Query<Publisher | null> = `
  query GetPublisher(
    $id: ID!, $dateTime: ModelFloatKeyConditionInput, $sortDirection: ModelSortDirection, $limit: Int,
    $filter: ModelEventFilterInput, $nextToken: String
  ) {
    getPublisher(id: $id) {
      id cognitoUsername owner role status businessName firstName lastName description logo email phone whatsappNumber
      websiteUrl canMessage reviewRating reviewCount
      socials { ${socials} }
      events(
        dateTime: $dateTime, sortDirection: $sortDirection, limit: $limit, filter: $filter, nextToken: $nextToken
      ) {
        items {
          id title subtitle type status entityId publisherId city description categories genres closingTime images
          buyTicketUrl price attending dateTime startDate endDate views
          address { ${address} }
          ${eventPlace}
          config {
            canBuyTickets
            ticketConfig { quantity amountSold variations { id price quantity } }
          }
          timelines { ${timeline} }
          entity { ${eventVenue} }
          variations { items { id variationRuleId amountSoldCounter isSoldOut } nextToken }
        }
        nextToken
      }
      repeatEvents(status: { eq: "ACTIVE" }) {
        items {
          id title subtitle type status entityId city description categories genres closingTime images video
          buyTicketUrl price canBook ${weeklyHours} createdAt updatedAt
          ${eventPlace}
          timelines { ${timeline} }
          entity { id title images location { lat lon } }
        }
        nextToken
      }
      reviews {
        items {
          id userId entityId publisherId review score feedback dateOfVisit status verified createdAt updatedAt
          scores { food vibe service value overall } user { id firstName lastName profilePicture }
        }
        nextToken
      }
    }
  }
`;

/**
 * status is a key condition such as { eq: "ACTIVE" }. The query takes no limit or token, so a
 * nextToken in the reply shows that more venues exist but cannot be passed back here. LastName and
 * orderfromTableUrl keep their unusual case in the reply, so the code that reads them has to use
 * the same spelling.
 */
export const publisherVenuesQuery: Query<Publisher | null> = `
  query GetPublisher($id: ID!, $status: ModelStringKeyConditionInput) {
    getPublisher(id: $id) {
      entities(status: $status) {
        items {
          id title username shortUrl nickname subtitle entityTitle status publisherId owner city area position
          description summary uniqueAspect emojiSummary notes rules asFeaturedOn
          categories tags cuisines dietryOptions price
          phone internationalPhoneNumber whatsappNumber email websiteUrl firstName LastName hasEmailed canMessage
          emailsDisabled reviewsDisabled
          logo images video virtualTourUrl
          opens closes bookingUrl orderfromTableUrl capacity outdoorArea outdoorHeating hasStudentDiscount
          menuImages reviewRating reviewCount
          score trendingScore score_before_boost boost_multiplier boost_until featured verified
          subscriberCount offersArray subscribeOfferId qrIds pushTimestamp pushTimestamps createdAt updatedAt
        }
        nextToken
      }
    }
  }
`;
