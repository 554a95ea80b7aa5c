import { address } from './selections';

export const getUserClaimedOffersQuery = `
  query GetUser($id: ID!, $status: ModelStringKeyConditionInput, $nextToken: String, $limit: Int) {
    getUser(id: $id) {
      offers(status: $status, nextToken: $nextToken, limit: $limit) {
        items {
          id userId offerId status activated createdAt updatedAt
          offer {
            id title description disclaimer images status entityId publisherId daysAvailable dateAvailable weeks
            quantity createdAt
          }
          entity { id title phone email images qrIds address { ${address} } location { lat lon } }
          publisher { id cognitoUsername businessName logo }
        }
        nextToken
      }
    }
  }
`;

export const getClaimedOfferQuery = `
  query GetClaimedOffer($id: ID!) {
    getClaimedOffer(id: $id) {
      id userId offerId status activated createdAt updatedAt
      offer {
        id title description disclaimer images type rewardType status entityId publisherId availableEntities
        daysAvailable dateAvailable startDate endDate startTime endTime weeks quantity sharePointsRequiredForAccess
        contactToClaim contactEmail discount createdAt
      }
      entity { id title phone email images qrIds address { ${address} } location { lat lon } }
      publisher { id cognitoUsername businessName logo }
    }
  }
`;

export const listClaimedOffersByDateQuery = `
  query UserClaimedOffersBetweenMonths(
    $userId: ID, $createdAt: ModelFloatKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelClaimedOfferFilterInput, $limit: Int, $nextToken: String
  ) {
    userClaimedOffersBetweenMonths(
      userId: $userId, createdAt: $createdAt, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items {
        id userId offerId entityId publisherId type status activated createdAt updatedAt
        offer {
          id title description disclaimer images type rewardType status entityId publisherId daysAvailable weeks
          quantity redeemCount allowanceLimit refreshDaysPeriod loyaltyPointsRequired
          totalLoyaltyPointsRequiredForAccess
        }
      }
      nextToken
    }
  }
`;

export const createClaimedOfferMutation = `
  mutation CreateClaimedOffer($input: CreateClaimedOfferInput!) {
    createClaimedOffer(input: $input) {
      id userId offerId status activated createdAt updatedAt
      offer {
        id title description disclaimer images status entityId daysAvailable weeks quantity redeemCount createdAt
        updatedAt
      }
      entity { id title images address { ${address} } location { lat lon } }
    }
  }
`;

export const updateClaimedOfferMutation = `
  mutation UpdateClaimedOffer($input: UpdateClaimedOfferInput!, $condition: ModelClaimedOfferConditionInput) {
    updateClaimedOffer(input: $input, condition: $condition) { id }
  }
`;
