/*
 * Supplies the content of a discovery screen: featured places, podcasts, topics and a sample of
 * venues, together with small queries that fetch just the images of one record. The larger queries
 * return pages, while the image queries take an id and give null when nothing matches. Images can
 * thus be loaded later for a row that came without them.
 */
import type { FeaturedPlace, Podcast, VenueCategoryTopics } from '../models/discover';
import type { Entity } from '../models/entity';
import type { Event, RepeatEvent } from '../models/event';
import type { SpecialOffer } from '../models/offer';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';
import { eventPlace, socials } from './selections';

/**
 * A place can point to an event, a venue or both, and either nested object may be null. total
 * counts the matches across pages.
 */
export const searchFeaturedPlacesQuery: Query<PagedList<FeaturedPlace>> = `
  query SearchFeaturedPlaces(
    $filter: SearchableFeaturedPlaceFilterInput, $sort: SearchableFeaturedPlaceSortInput, $limit: Int,
    $nextToken: String
  ) {
    searchFeaturedPlaces(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken) {
      items {
        id title entityId description linkText city area featuredUntil paid pinToTop createdAt updatedAt
        event {
          id title type ownerType publisherId city images startDate endDate
          ${eventPlace} entity { title images location { lat lon } }
        }
        entity { id title publisherId city area summary images featured }
      }
      nextToken total
    }
  }
`;

/**
 * $status is the index key and is matched exactly; $filter then thins out the rows that were read.
 */
export const listPodcastsQuery: Query<PagedList<Podcast>> = `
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

/**
 * The days, times and allowed or omitted cities are returned as data and are not arguments, so
 * whether a topic applies now and here is decided by $filter or by the caller.
 */
export const listVenueCategoryTopicsQuery: Query<PagedList<VenueCategoryTopics>> = `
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

/**
 * Nothing in the text itself is random: the choice comes from the $sort, $from and $filter that
 * the caller passes. A from of 37 with a limit of 1, for example, gives the 38th match.
 */
export const randomVenuesQuery: Query<PagedList<Entity>> = `
  query SearchEntitys(
    $filter: SearchableEntityFilterInput, $sort: SearchableEntitySortInput, $limit: Int, $nextToken: String,
    $from: Int
  ) {
    searchEntitys(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken, from: $from) {
      items { id title }
    }
  }
`;

export const venueImagesQuery: Query<Entity | null> = `
  query GetEntityImages($id: ID!) {
    getEntity(id: $id) { images }
  }
`;

export const eventImagesQuery: Query<Event | null> = `
  query GetEventImages($id: ID!) {
    getEvent(id: $id) { images }
  }
`;

/**
 * Repeat events are a separate type with their own root field, so an id must go to the query of
 * its own kind.
 */
export const repeatEventImagesQuery: Query<RepeatEvent | null> = `
  query GetRepeatEventImages($id: ID!) {
    getRepeatEvent(id: $id) { images }
  }
`;

/**
 * entityId is selected as well, so the caller can go on to venueImagesQuery for the venue's own
 * pictures.
 */
export const offerImagesQuery: Query<SpecialOffer | null> = `
  query GetSpecialOfferImages($id: ID!) {
    getSpecialOffer(id: $id) { images entityId }
  }
`;
