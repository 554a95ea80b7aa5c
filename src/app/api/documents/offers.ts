/*
 * Holds the GraphQL documents that read special offers: those of a venue, the rewards of a
 * publisher, the offers of one type, and a single offer. The first two reach the offers through
 * their parent record, so a null parent leaves no connection to read. The shared offerDetails is
 * the base of each query but the rewards one, which names its own fields.
 */
import type { Entity } from '../models/entity';
import type { SpecialOffer } from '../models/offer';
import type { PagedList } from '../models/paged-list';
import type { Publisher } from '../models/publisher';
import type { Query } from '../query';
import { address, offerDetails } from './selections';

/**
 * The caller chooses the type, but the status is fixed: with type REWARD, the key becomes REWARD
 * and ACTIVE, and offers in another status stay out.
 */
export const venueOffersByTypeQuery: Query<Entity | null> = `
  query GetEntity($id: ID!, $type: String, $limit: Int, $nextToken: String) {
    getEntity(id: $id) {
      id location { lat lon }
      offers(typeStatus: { eq: { type: $type, status: "ACTIVE" } }, limit: $limit, nextToken: $nextToken) {
        items { ${offerDetails} }
        nextToken
      }
    }
  }
`;

/**
 * Type and status are both fixed here, so filter can narrow the active rewards but cannot bring in
 * other offers.
 */
export const getPublisherRewardsQuery: Query<Publisher | null> = `
  query GetPublisher($id: ID!, $limit: Int, $nextToken: String, $filter: ModelSpecialOfferFilterInput) {
    getPublisher(id: $id) {
      offers(
        typeStatus: { eq: { status: "ACTIVE", type: "REWARD" } }, limit: $limit, nextToken: $nextToken,
        filter: $filter
      ) {
        items {
          id title description disclaimer images type rewardType status owner
          entityId publisherId availableEntities daysAvailable weeks
          quantity redeemCount allowanceLimit refreshDaysPeriod
          loyaltyPointsRequired totalLoyaltyPointsRequiredForAccess sharePointsRequiredForAccess contactToClaim
          contactEmail
          discount createdAt updatedAt
          entity { id title city area }
        }
        nextToken
      }
    }
  }
`;

/**
 * status is a key condition such as { eq: "ACTIVE" }, whereas type is a plain string.
 */
export const listSpecialOffersByTypeQuery: Query<PagedList<SpecialOffer>> = `
  query SpecialOffersByType(
    $type: String, $status: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelSpecialOfferFilterInput, $limit: Int, $nextToken: String
  ) {
    specialOffersByType(
      type: $type, status: $status, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items {
        ${offerDetails}
        startDate claimCount visitsRequired isStudentDiscount requiresBooking fidelId
        countryCode minTransactionAmount maxTransactionAmount spendRequired returnPeriod delayHours
        delayMinutes declineReason
      }
      nextToken
    }
  }
`;

/**
 * Where offerDetails selects entity or publisher too, GraphQL merges both selections into one
 * object.
 */
export const getSpecialOfferQuery: Query<SpecialOffer | null> = `
  query GetSpecialOffer($id: ID!) {
    getSpecialOffer(id: $id) {
      ${offerDetails}
      entity { id title phone email logo images address { ${address} } location { lat lon } }
      publisher { id businessName logo email }
    }
  }
`;
