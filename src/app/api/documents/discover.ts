import { socials } from './selections';

export const searchFeaturedPlacesQuery = `
  query SearchFeaturedPlaces(
    $filter: SearchableFeaturedPlaceFilterInput, $sort: SearchableFeaturedPlaceSortInput, $limit: Int,
    $nextToken: String
  ) {
    searchFeaturedPlaces(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken) {
      items {
        id title entityId description linkText city area featuredUntil paid pinToTop createdAt updatedAt
        event {
          id title type ownerType publisherId city images startDate endDate
          entity { title images }
        }
        entity { id title publisherId city area summary images featured }
      }
      nextToken total
    }
  }
`;

export const listPodcastsQuery = `
  query listPodcastsByStatus(
    $status: String, $sortDirection: ModelSortDirection, $filter: ModelPodcastFilterInput, $limit: Int,
    $nextToken: String
  ) {
    listPodcastsByStatus(
      status: $status, sortDirection: $sortDirection, filter: $filter, limit: $limit, nextToken: $nextToken
    ) {
      items {
        id title entityId status description username images listImage categories tags embedType embedId embedUrl
        createdAt updatedAt
        guests { name description url details image socials { ${socials} } }
        list { id title venueCount }
      }
      nextToken
    }
  }
`;

export const listVenueCategoryTopicsQuery = `
  query ListVenueCategoryTopicss($filter: ModelVenueCategoryTopicsFilterInput, $limit: Int, $nextToken: String) {
    listVenueCategoryTopicss(filter: $filter, limit: $limit, nextToken: $nextToken) {
      items {
        id title shortTitle subtitle content image type itemId URL pinToTop sliderTopic category subCategory price tag
        orderBy daysOfWeek timeStart timeEnd allowedCities omittedCities createdAt updatedAt
      }
      nextToken
    }
  }
`;

export const randomVenuesQuery = `
  query SearchEntitys(
    $filter: SearchableEntityFilterInput, $sort: SearchableEntitySortInput, $limit: Int, $nextToken: String,
    $from: Int
  ) {
    searchEntitys(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken, from: $from) {
      items { id title }
    }
  }
`;

export const venueImagesQuery = `
  query GetEntityImages($id: ID!) {
    getEntity(id: $id) { images }
  }
`;

export const eventImagesQuery = `
  query GetEventImages($id: ID!) {
    getEvent(id: $id) { images }
  }
`;

export const repeatEventImagesQuery = `
  query GetRepeatEventImages($id: ID!) {
    getRepeatEvent(id: $id) { images }
  }
`;

export const offerImagesQuery = `
  query GetSpecialOfferImages($id: ID!) {
    getSpecialOffer(id: $id) { images entityId }
  }
`;
