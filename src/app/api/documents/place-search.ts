/*
 * Builds four venue searches on the backend field searchElasticPlaces, and one text search through
 * Google Places. The venue searches differ mainly in how much they ask of each venue, from a full
 * row with offers and events down to five fields for a picture. They share the operation name
 * SearchElasticPlaces, and input decides which venues are found; dateTime, in the list search
 * alone, bounds the nested events. That search reads offers twice, and the alias activeOffers is
 * needed because GraphQL refuses one response name with two sets of arguments.
 */
import type { Entity } from '../models/entity';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';
import { address, openHours, video } from './start-selections';

/**
 * Spliced into the list search and the city search, so each field here is loaded for each venue
 * that either returns. A field that one of them needs belongs in that document, as tags and
 * zelkAwards do. config stays out because the two differ: the list search also asks for
 * bookingProviderUsernameBackup. The three video fields share one selection, so the same code can
 * read them all.
 */
const place = `
  id title username nickname subtitle publisherId city area description summary categories price
  phone internationalPhoneNumber whatsappNumber email websiteUrl canMessage logo images headerVideos
  bookingUrl minBookingLimit maxBookingLimit outdoorArea menuImages reviewRating reviewCount
  score score_before_boost boost_multiplier boost_until verified createdAt
  address { title ${address} }
  location { lat lon }
  videoData { ${video} }
  cardVideos { ${video} }
  pageVideos { ${video} }
  openHours { ${openHours} }
  currency { code name symbol } menu { title } menuUrlList { title url } menuPDFList { title url }
  entityFeatures { title description images bookUrl status }
  venueSafetyData { title description list links updated }
`;

/** Finds venues for the places list and the trending tab, with their rewards, offers and coming events. */
export const placeListSearchQuery: Query<PagedList<Entity>> = `
  query SearchElasticPlaces($input: SearchPlacesInput, $dateTime: ModelFloatKeyConditionInput) {
    searchElasticPlaces(input: $input) {
      items {
        ${place}
        tags
        config {
          loyaltyEnabled canMessage canBook emailsDisabled reviewsDisabled enableTrackTrace
          bookingConfig {
            type bookingProvider bookingProviderUsername bookingProviderUsernameBackup bookingPhoneNumber
            bookingEmails canAutoBook bookingDurationMins
          }
        }
        zelkAwards { date type } fidelConfig { locationId }
        publisher {
          id cognitoUsername owner logo
          config {
            bookingsConfig {
              bookingProvider integratePOS emailsDisabled
              bookingTypes { title desc }
            }
          }
          offers(typeStatus: { eq: { type: "REWARD", status: "ACTIVE" } }, filter: { entityId: { eq: "na" } }) {
            items { id type status endDate }
            nextToken
          }
        }
        events(dateTime: $dateTime, sortDirection: ASC) { items { id } }
        offers(typeStatus: { eq: { type: "REWARD", status: "ACTIVE" } }) {
          items { id type status endDate }
          nextToken
        }
        activeOffers: offers(typeStatus: { eq: { type: "OFFER", status: "ACTIVE" } }) { items { id endDate } }
      }
      nextToken
    }
  }
`;

/** Finds the venues of a city, to check whether the city has any. */
export const placeSearchQuery: Query<PagedList<Entity>> = `
  query SearchElasticPlaces($input: SearchPlacesInput) {
    searchElasticPlaces(input: $input) {
      items {
        ${place}
        config {
          loyaltyEnabled canMessage canBook emailsDisabled reviewsDisabled enableTrackTrace
          bookingConfig {
            type bookingProvider bookingProviderUsername bookingPhoneNumber bookingEmails canAutoBook
            bookingDurationMins
          }
        }
        publisher { id cognitoUsername owner logo }
      }
      nextToken
    }
  }
`;

/** Finds the venue whose picture a topic card shows. */
export const placePickSearchQuery: Query<PagedList<Entity>> = `
  query SearchElasticPlaces($input: SearchPlacesInput) {
    searchElasticPlaces(input: $input) { items { id publisherId city categories images } }
  }
`;

/**
 * Leaves out the publisher, config, offers and videos, which keeps each venue small. A venue found
 * here therefore cannot replace one from placeListSearchQuery: it has a bookingUrl, but no canBook
 * setting.
 */
export const mapPlaceSearchQuery: Query<PagedList<Entity>> = `
  query SearchElasticPlaces($input: SearchPlacesInput) {
    searchElasticPlaces(input: $input) {
      items {
        id title username publisherId city area summary categories price phone email websiteUrl logo images bookingUrl
        reviewRating reviewCount
        location { lat lon }
        openHours { ${openHours} }
        currency { symbol }
      }
      nextToken
    }
  }
`;

/**
 * Takes plain text and returns a string rather than a page of venues, so there is no nextToken and
 * the caller has to parse the result.
 */
export const googlePlacesSearchQuery: Query<string> = `
  query GooglePlacesSearch($query: String) {
    googlePlacesSearch(query: $query)
  }
`;
