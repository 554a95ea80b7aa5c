/*
 * Builds the GraphQL documents that list, search, read and update loyalty cards and claim rewards.
 * Shared selections keep the shapes in step: list and search return the same row, and both
 * detailed reads use the same publisher with its tiers. Reads of a single card come in four sizes,
 * from a check that it exists to the card with venues and rewards, all under the operation name
 * GetLoyaltyCard.
 */
import type { LoyaltyCard } from '../models/loyalty-card';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';
import { address, publisherRecord, socials, userRecord } from './selections';

/**
 * The card's own fields, which reach the list, the search, both detailed reads and the update
 * reply. The publisher is left out because each of these adds its own selection of it.
 */
const card = `
  id userId userFullName publisherId entityId currentTier totalPoints totalSpendablePoints pendingPoints totalSpend
  visits transactions notificationsEnabled subscriptionArns status ownerType owner owners createdAt updatedAt
  pushSubscriptions { endpointArn deviceEndpointArn }
`;

/**
 * Suits a row and not a detail view: the tiers lack the id, desc and benefits that
 * publisherWithTiers selects. In turn, listLogo, textColor and businessTitle are found here and
 * not in the detailed reads, so neither shape can replace the other.
 */
const cardRow = `
  ${card}
  businessTitle
  publisher {
    id cognitoUsername businessName logo
    config {
      loyaltyConfig {
        logo listLogo color textColor disabledAutoTierCardColours
        tiers { title color logo pointsRequired disabledAutoTierCardColours }
      }
    }
  }
`;

/**
 * Holds what goes inside publisher, without the braces, so that the query with rewards can add
 * entities and offers beside it.
 */
const publisherWithTiers = `
  id cognitoUsername businessName logo
  config {
    loyaltyConfig {
      logo color disabledAutoTierCardColours
      tiers { id title desc color logo benefits pointsRequired disabledAutoTierCardColours }
    }
  }
`;

/**
 * Pages through one user's cards by updatedAt, in the given sortDirection. A null nextToken marks
 * the end, rather than a short page.
 */
export const listUserLoyaltyCardsQuery: Query<PagedList<LoyaltyCard>> = `
  query ListUserLoyaltyCards(
    $userId: ID, $updatedAt: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelLoyaltyCardFilterInput, $limit: Int, $nextToken: String
  ) {
    listUserLoyaltyCards(
      userId: $userId, updatedAt: $updatedAt, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items { ${cardRow} }
      nextToken
    }
  }
`;

/**
 * Returns the same rows as the list above, but takes a sort and a from offset and needs no userId.
 */
export const searchLoyaltyCardsQuery: Query<PagedList<LoyaltyCard>> = `
  query SearchLoyaltyCards(
    $filter: SearchableLoyaltyCardFilterInput, $sort: SearchableLoyaltyCardSortInput, $limit: Int, $nextToken: String,
    $from: Int
  ) {
    searchLoyaltyCards(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken, from: $from) {
      items { ${cardRow} }
      nextToken
    }
  }
`;

export const getLoyaltyCardQuery: Query<LoyaltyCard | null> = `
  query GetLoyaltyCard($id: ID!) {
    getLoyaltyCard(id: $id) { publisher { ${publisherWithTiers} } ${card} }
  }
`;

/**
 * Adds venues and active rewards to the detailed card. At most 15 venues come back and no
 * nextToken is selected: of 18 venues, 3 stay out and the reply does not show it. typeStatus
 * matches type and status together, so offers of another type or status are left out.
 */
export const getLoyaltyCardWithRewardsQuery: Query<LoyaltyCard | null> = `
  query GetLoyaltyCard($id: ID!) {
    getLoyaltyCard(id: $id) {
      ${card}
      publisher {
        ${publisherWithTiers}
        entities(limit: 15) {
          items { id title city area logo images location { lat lon } fidelConfig { locationId status } }
        }
        offers(typeStatus: { eq: { type: "REWARD", status: "ACTIVE" } }) {
          items {
            id title description disclaimer images type rewardType entityId publisherId availableEntities
            daysAvailable dateAvailable startDate endDate startTime endTime
            loyaltyPointsRequired totalLoyaltyPointsRequiredForAccess sharePointsRequiredForAccess contactToClaim
            contactEmail
            discount countryCode currency minTransactionAmount maxTransactionAmount
            entity { id title city area position phone email logo images address { ${address} } location { lat lon } }
          }
        }
      }
    }
  }
`;

export const getLoyaltyCardSummaryQuery: Query<LoyaltyCard | null> = `
  query GetLoyaltyCard($id: ID!) {
    getLoyaltyCard(id: $id) { totalPoints visits ownerType createdAt }
  }
`;

/**
 * A null result tells that no card was returned for this id; userId shows whose card it is.
 */
export const loyaltyCardExistsQuery: Query<LoyaltyCard | null> = `
  query GetLoyaltyCard($id: ID!) {
    getLoyaltyCard(id: $id) { id userId }
  }
`;

/**
 * The connections from events to subscribers select nextToken alone and so bring no rows. Their
 * lack of items says nothing about whether the publisher has events, offers or reviews. Names such
 * as paymentProvier have to match the schema letter for letter.
 */
export const updateLoyaltyCardMutation: Query<LoyaltyCard> = `
  mutation UpdateLoyaltyCard($input: UpdateLoyaltyCardInput!, $condition: ModelLoyaltyCardConditionInput) {
    updateLoyaltyCard(input: $input, condition: $condition) {
      ${card}
      businessTitle businessAssignedTier totalLoyaltyPointsRequiredForAccess
      publisher {
        ${publisherRecord}
        socials { ${socials} }
        contacts { title firstName lastName venue email phone position notes }
        address { title ${address} }
        country { name flag alpha2Code alpha3Code callingCodes timezones region }
        currency { code name symbol }
        fidelConfig { merchantId brandId brandUserId locationId status contractSigned }
        config {
          type isBespoke standAloneVenue notificationsEnabled mailMarketingProvider paymentProvier POSProviders
        }
        events { nextToken } repeatEvents { nextToken } entities { nextToken } offers { nextToken }
        reviews { nextToken } stripeSubscriptions { nextToken } conversations { nextToken }
        loyaltyCards { nextToken } subscribers { nextToken }
      }
      user { ${userRecord} }
    }
  }
`;

/**
 * AWSJSON takes JSON text, so the caller has to stringify its object first.
 */
export const toggleLoyaltyCardSNSQuery: Query<string> = `
  query ToggleLoyaltyCardSNS($input: AWSJSON) {
    toggleLoyaltyCardSNS(input: $input)
  }
`;

/**
 * Takes JSON text as well, and replies with a string, so any structure in the reply is for the
 * caller to parse.
 */
export const claimLoyaltyRewardQuery: Query<string> = `
  query ClaimLoyaltyReward($input: AWSJSON) {
    claimLoyaltyReward(input: $input)
  }
`;
