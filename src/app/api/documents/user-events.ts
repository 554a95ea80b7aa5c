import type { User } from '../models/user';
import type { UserEvent } from '../models/user-event';
import type { Query } from '../query';
import { address, eventDates, eventPlace, publisherRecord, timeline, userRecord, video } from './selections';

const venueRecord = `
  id title username shortUrl nickname subtitle entityTitle status publisherId owner activated lastAdminCheck
  lastVetted
  city area position description summary uniqueAspect emojiSummary notes rules asFeaturedOn hospitalityType
  categories influencerCategories tags cuisines dietryOptions price isNotVenue accessToZelkTrovane
  phone internationalPhoneNumber whatsappNumber email marketingEmail websiteUrl firstName LastName hasEmailed
  canMessage emailsDisabled reviewsDisabled forceupdate
  logo images video headerVideos venueImageForZelkfluencer virtualTourUrl
  opens closes bookingUrl orderfromTableUrl minBookingLimit maxBookingLimit capacity acceptWalkIns outdoorArea
  outdoorHeating hasStudentDiscount
  menuImages reviewRating reviewCount
  score trendingScore score_before_boost boost_multiplier boost_until boostPurchaseId featured verified
  subscriberCount viewCount bookCount shareCount checkInCount addToListCount
  offersArray subscribeOfferId qrIds pushTimestamp pushTimestamps stripeSubscriptionItemId createdAt updatedAt
`;

const eventRecord = `
  id title subtitle username type status owner owners ownerType promoterIds ttl entityId publisherId city area
  description rules categories genres artistsList score featured isOnlineEvent closingTime
  logo images video headerVideos mapImages buyTicketUrl price discount canBook
  phone whatsappNumber attending pushTimestamps menuImages createdAt updatedAt
  address { title ${address} }
  location { lat lon }
  videoData { ${video} }
  cardVideos { ${video} }
  pageVideos { ${video} }
  config { canBuyTickets } menu { id title status } menuUrlList { title type url }
  menuPDFList { title type url } features { title icon }
  eventFeatures { title description images bookUrl status } extraInfo { title content url }
  checklist { title listItems } sponsors { id title logo desc }
  timelines { id title description hideTimes } influencerInfo { details hashtags tags }
  entity { ${venueRecord} }
  publisher { ${publisherRecord} }
  tables { nextToken } tickets { nextToken } blogPosts { nextToken } attendees { nextToken }
`;

const attendedEvent = `
  id title subtitle type status ownerType city description categories artistsList closingTime images mapImages
  buyTicketUrl price attending createdAt updatedAt
  address { ${address} }
  ${eventPlace}
  timelines { ${timeline} }
  influencerInfo { details hashtags tags }
  entity {
    id title publisherId phone email websiteUrl canMessage logo
    address { ${address} }
    location { lat lon }
    publisher { id cognitoUsername owner }
  }
  publisher { id role cognitoUsername owner businessName logo email phone websiteUrl canMessage }
`;

export const userEventQuery: Query<UserEvent | null> = `
  query GetUserEvent($id: ID!) {
    getUserEvent(id: $id) {
      id title userId eventId repeatEventId repeatEventOccurenceId type eventDate status tablesBooked subscriptionActive
      subscriptionArns createdAt updatedAt
      pushSubscriptions { endpointArn deviceEndpointArn } documents { title type url }
      event {
        ${attendedEvent}
        genres dateTime startDate endDate
        tables { items { title } nextToken }
      }
      repeatEvent {
        ${attendedEvent}
        owner owners promoterIds entityId publisherId rules score featured canBook phone whatsappNumber
        ${eventDates}
        extraInfo { title content }
        tables { items { id title } nextToken }
      }
    }
  }
`;

/**
 * The fields that the user's event list shows, and the line-up, which visitors of a festival need without a
 * connection.
 */
const ownEvent = `
  id title type status publisherId city images updatedAt ${eventPlace} entity { id title location { lat lon } }
  timelines { ${timeline} }
`;

export const getUserEventsQuery: Query<User | null> = `
  query GetUser($id: ID!, $eventDate: ModelFloatKeyConditionInput, $limit: Int, $nextToken: String) {
    getUser(id: $id) {
      userEvents(eventDate: $eventDate, sortDirection: ASC, limit: $limit, nextToken: $nextToken) {
        items {
          id title userId eventId repeatEventId repeatEventOccurenceId type eventDate status tablesBooked
          subscriptionActive subscriptionArns createdAt updatedAt
          pushSubscriptions { endpointArn deviceEndpointArn }
          event { ${ownEvent} dateTime startDate endDate }
          repeatEvent { ${ownEvent} ${eventDates} }
        }
        nextToken
      }
    }
  }
`;

export const createUserEventMutation: Query<UserEvent> = `
  mutation CreateUserEvent($input: CreateUserEventInput!, $condition: ModelUserEventConditionInput) {
    createUserEvent(input: $input, condition: $condition) {
      id title userId userName eventId repeatEventId repeatEventOccurenceId type eventDate status tablesBooked
      plusOnesRemaining authCode checkInDate subscriptionActive subscriptionArn subscriptionArns owners createdAt
      updatedAt
      pushSubscriptions { endpointArn deviceEndpointArn } documents { title type url }
      event {
        ${eventRecord}
        dateTime startDate endDate email tablesAvailable views
        variations { nextToken }
      }
      repeatEvent {
        ${eventRecord}
        daysOfWeek dayOfWeek startTime endTime firstEventDate lastEventDate showWeather
        occurencesRules {
          title typeOfRepeat repeatInterval daysOfWeek daysOfMonth weeksOfMonth weeksDaysOfMonth startDate endDate
          startTime endTime quantity occurenceTotalRepeat usesEntityTables
        }
        occurences { nextToken }
      }
      user { ${userRecord} }
    }
  }
`;

export const updateUserEventMutation: Query<UserEvent> = `
  mutation UpdateUserEvent($input: UpdateUserEventInput!, $condition: ModelUserEventConditionInput) {
    updateUserEvent(input: $input, condition: $condition) { id }
  }
`;

export const deleteUserEventMutation: Query<UserEvent> = `
  mutation DeleteUserEvent($input: DeleteUserEventInput!, $condition: ModelUserEventConditionInput) {
    deleteUserEvent(input: $input, condition: $condition) { id }
  }
`;

export const toggleUserEventSubscriptionQuery: Query<string> = `
  query ToggleUserEventSubscription($input: AWSJSON) {
    toggleUserEventSubscription(input: $input)
  }
`;
