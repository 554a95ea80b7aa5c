/*
 * Lists, reads, creates and updates the offers that a user has claimed. The paged list and the
 * single read share one selection, so a claim looks the same whichever of them supplied it. The
 * mutations return just the id.
 */
import type { ClaimedOffer } from '../models/offer';
import type { PagedList } from '../models/paged-list';
import type { User } from '../models/user';
import type { Query } from '../query';
import { address, usableOffer } from './selections';

const claimedOffer = `
  id userId offerId entityId publisherId type status activated createdAt updatedAt
  offer { ${usableOffer} }
  entity { id title phone email logo images qrIds address { ${address} } location { lat lon } }
  publisher { id cognitoUsername businessName logo email }
`;

/**
 * The claims hang off the user record, so the page is found at offers inside the result, and the
 * user itself can be null. $status is a key condition on the claims.
 */
export const getUserClaimedOffersQuery: Query<User | null> = `
  query GetUser($id: ID!, $status: ModelStringKeyConditionInput, $nextToken: String, $limit: Int) {
    getUser(id: $id) {
      offers(status: $status, nextToken: $nextToken, limit: $limit) {
        items { ${claimedOffer} }
        nextToken
      }
    }
  }
`;

export const getClaimedOfferQuery: Query<ClaimedOffer | null> = `
  query GetClaimedOffer($id: ID!) {
    getClaimedOffer(id: $id) { ${claimedOffer} }
  }
`;

/**
 * createdAt is compared as a number here, so the range bounds must be numeric and not date
 * strings. The rows are flat: ids and states without the nested offer, venue or publisher, which
 * suits counting more than display.
 */
export const listClaimedOffersByDateQuery: Query<PagedList<ClaimedOffer>> = `
  query UserClaimedOffersBetweenMonths(
    $userId: ID, $createdAt: ModelFloatKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelClaimedOfferFilterInput
  ) {
    userClaimedOffersBetweenMonths(
      userId: $userId, createdAt: $createdAt, sortDirection: $sortDirection, filter: $filter
    ) {
      items { id userId offerId entityId publisherId type status activated createdAt updatedAt }
    }
  }
`;

export const createClaimedOfferMutation: Query<ClaimedOffer> = `
  mutation CreateClaimedOffer($input: CreateClaimedOfferInput!) {
    createClaimedOffer(input: $input) { id }
  }
`;

export const updateClaimedOfferMutation: Query<ClaimedOffer> = `
  mutation UpdateClaimedOffer($input: UpdateClaimedOfferInput!, $condition: ModelClaimedOfferConditionInput) {
    updateClaimedOffer(input: $input, condition: $condition) { id }
  }
`;
