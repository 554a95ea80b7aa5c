import { offerDetails } from './selections';

const offerOfType = `
  id title description disclaimer images type rewardType status entityId publisherId daysAvailable dateAvailable weeks
  quantity loyaltyPointsRequired totalLoyaltyPointsRequiredForAccess sharePointsRequiredForAccess contactToClaim
  contactEmail createdAt updatedAt
`;

export const venueCheckInOffersQuery = `
  query GetEntity($id: ID!) {
    getEntity(id: $id) {
      id
      offers(typeStatus: { eq: { type: "CHECKIN_OFFER", status: "ACTIVE" } }) {
        items { visitsRequired ${offerDetails} }
        nextToken
      }
    }
  }
`;

export const venueOffersByTypeQuery = `
  query GetEntity(
    $id: ID!, $typeStatus: ModelSpecialOfferTypeStatusKeyConditionInput, $limit: Int, $nextToken: String
  ) {
    getEntity(id: $id) {
      publisher {
        offers(typeStatus: $typeStatus, limit: $limit, nextToken: $nextToken) {
          items { ${offerOfType} }
          nextToken
        }
      }
      offers(typeStatus: $typeStatus, limit: $limit, nextToken: $nextToken) {
        items { ${offerOfType} }
        nextToken
      }
    }
  }
`;

export const getPublisherRewardsQuery = `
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

export const listSpecialOffersByTypeQuery = `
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
        availableEntities startDate endDate claimCount visitsRequired isStudentDiscount requiresBooking fidelId
        countryCode currency minTransactionAmount maxTransactionAmount spendRequired returnPeriod delayHours
        delayMinutes declineReason
      }
      nextToken
    }
  }
`;

export const getSpecialOfferQuery = `
  query GetSpecialOffer($id: ID!) {
    getSpecialOffer(id: $id) {
      id title description disclaimer images status owner entityId publisherId daysAvailable weeks quantity
      redeemCount createdAt updatedAt
      entity { id title phone logo images } publisher { id businessName logo }
    }
  }
`;
