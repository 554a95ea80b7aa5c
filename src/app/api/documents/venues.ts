import type { Entity } from '../models/entity';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';

import {
  address,
  eventSummary,
  menu,
  offerDetails,
  openHours,
  openHoursWithWaits,
  repeatEventSummary,
  socials,
  video,
} from './selections';

const offer = `entity { id title logo location { lat lon } } publisher { id businessName logo } ${offerDetails}`;

export const venuePageQuery: Query<Entity | null> = `
  query GetEntity($id: ID!, $dateTime: ModelFloatKeyConditionInput) {
    getEntity(id: $id) {
      id title username nickname status publisherId city area description uniqueAspect emojiSummary
      categories price phone internationalPhoneNumber whatsappNumber email websiteUrl canMessage
      logo images video headerVideos virtualTourUrl
      opens closes bookingUrl orderfromTableUrl minBookingLimit maxBookingLimit acceptWalkIns outdoorArea
      outdoorHeating
      menuImages reviewRating reviewCount score createdAt updatedAt
      address { ${address} }
      location { lat lon } nearbyStations { title distance line zone type }
      socials { ${socials} }
      mediaChannels {
        youtubeUrl spotifyUrl deezerUrl mixcloudUrl amazonMusicUrl tidalUrl soundcloudUrl appleMusicUrl
      }
      videoData { ${video} }
      pageVideos { ${video} }
      highlights {
        title image order
        highlights { title videoUrl duration userName createdAt }
      }
      openHours { ${openHoursWithWaits} }
      config {
        loyaltyEnabled canMessage canBook checkInMessage enterVenueCheckInEnabled colorTheme emailsDisabled
        reviewsDisabled enableTrackTrace
        colourScheme { primary secondary text buttons backgrounds }
        bookingConfig {
          type bookingProvider bookingProviderUsername bookingPhoneNumber bookingEmails canAutoBook
          bookingDurationMins areas
          serviceCategories { title color status } bookingTypes { title desc }
          shifts {
            days startDate endDate times status
            shiftCategory { title color } durationPerTable { guests durationInMinutes }
          }
        }
      }
      currency { code name symbol }
      menu { ${menu} }
      menuUrlList { title url } menuPDFList { title url } foodDeliveryAppLinks { title icon url }
      features { title icon } entityFeatures { title description images bookUrl status }
      extraInfo { title content } checklist { title listItems } safetyChecklist { title listItems }
      venueSafetyData { title description list links updated }
      reviewScores { food vibe service value overall }
      zelkReview { title score review reviewer reviewerPhoto createdAt } zelkAwards { date type }
      fidelConfig { brandId locationId status }
      publisher {
        id cognitoUsername owner businessName logo email phone websiteUrl
        currency { name symbol }
        config {
          bookingsConfig {
            bookingProvider integratePOS emailsDisabled
            bookingTypes { title desc }
          }
        }
        offers(typeStatus: { eq: { status: "ACTIVE", type: "PERK" } }, filter: { entityId: { eq: "na" } }) {
          items { ${offer} }
          nextToken
        }
      }
      events(dateTime: $dateTime, filter: { status: { eq: "ACTIVE" } }) {
        items { ${eventSummary} }
        nextToken
      }
      repeatEvents(status: { eq: "ACTIVE" }) { items { ${repeatEventSummary} } nextToken }
      offers { items { ${offer} } nextToken }
      reviews(filter: { status: { eq: "ACTIVE" } }) {
        items {
          id userId review score feedback dateOfVisit status verified createdAt updatedAt
          scores { food vibe service value overall }
          user { id role firstName lastName profilePicture }
        }
      }
      bookingTables { items { id status } }
    }
  }
`;

export const searchVenuesQuery: Query<PagedList<Entity>> = `
  query SearchEntitys(
    $filter: SearchableEntityFilterInput, $sort: SearchableEntitySortInput, $limit: Int, $nextToken: String,
    $from: Int
  ) {
    searchEntitys(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken, from: $from) {
      items {
        id title username nickname subtitle city area description categories phone internationalPhoneNumber websiteUrl
        logo images outdoorArea outdoorHeating
        location { lat lon }
        openHours { ${openHours} }
        config {
          loyaltyEnabled canMessage canBook emailsDisabled reviewsDisabled enableTrackTrace
          bookingConfig { bookingProvider bookingProviderUsername }
        }
        publisher { id cognitoUsername owner logo }
        bookingTables(limit: 1) { items { id } }
      }
      nextToken total
    }
  }
`;

export const venueTitleQuery: Query<Entity | null> = `
  query GetEntity($id: ID!) {
    getEntity(id: $id) { id title status }
  }
`;
