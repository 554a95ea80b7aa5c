import { address } from './start-selections';

// GraphQL fields that several queries and mutations select.
export * from './start-selections';

export const socials = 'facebook instagram linkedIn tiktok twitter';

export const menu = `
  id title status
  sections {
    id title description type icon status
    items { title description price offerPrice image }
  }
`;

export const timeline = `
  id title description hideTimes
  timeslots { id title description startDate endDate startTime endTime artistId genres image }
`;

export const timelineWithPlaces = `
  id title description hideTimes
  timeslots {
    id title description startDate endDate startTime endTime artistId genres image
    location { lat lon }
  }
`;

export const ticketVariation = `
  id title description images price quantity displayQuantity hideAmountLeft amountSold status
  additionalOptions { title description images options { title description images } }
`;

export const occurences = `
  items {
    id startDate endDate ttl
    variations {
      items { id eventId variationRuleId repeatEventOccurenceId amountSoldCounter isSoldOut }
      nextToken
    }
  }
  nextToken
`;

/** The location of an event, which also determines the event's time zone. */
export const eventPlace = 'isOnlineEvent location { lat lon }';

/** The weekdays and hours of a repeating event. */
export const weeklyHours = 'daysOfWeek startTime endTime occurencesRules { typeOfRepeat daysOfWeek startTime endTime }';

/**
 * The fields that tell when a repeating event takes place: its weekly hours, and the occurrences that have a record
 * of their own.
 */
export const eventDates = `${weeklyHours} occurences { items { id startDate endDate } nextToken }`;

export const eventSummary = `
  id title subtitle type categories images dateTime startDate endDate
  ${eventPlace} entity { title logo location { lat lon } }
`;

export const repeatEventSummary = `
  id title city artistsList featured closingTime images buyTicketUrl attending ${weeklyHours}
  ${eventPlace} entity { location { lat lon } }
`;

export const eventVenue = `
  id title username city logo images
  address { ${address} }
  location { lat lon }
`;

/** The fields that an offer's page shows, and those that determine when the offer can be used. */
export const usableOffer = `
  id title description disclaimer images type rewardType status entityId publisherId availableEntities
  daysAvailable dateAvailable startTime endTime weeks quantity sharePointsRequiredForAccess contactToClaim contactEmail
  discount currency createdAt
`;

export const offerDetails = `
  ${usableOffer}
  endDate owner city redeemCount allowanceLimit refreshDaysPeriod loyaltyPointsRequired loyaltyPointsValue
  totalLoyaltyPointsRequiredForAccess subscribersOnly price updatedAt
  location { lat lon }
`;

export const publisherRecord = `
  id cognitoUsername owner editors username role publisherType status activated activationDate termsVersionSigned
  businessName firstName lastName description bio logo profilePicture
  email financeEmail phone whatsappNumber websiteUrl canMessage emailsDisabled subscibedToEmails reviewsDisabled
  timezone timezoneOffset stripeConnectId stripeCustomerId fidelId
  reviewRating reviewCount subscriberCount loyaltyCount pushTimestamps createdAt updatedAt
`;

export const userRecord = `
  id cognitoUsername username role blocked disabled activated lastLoggedIn
  firstName lastName preferredTitle bio summary email phone dob gender city locale isStudent categories profilePicture
  isInfluencer placesAddedToListCount points accumulatedPoints invitedUsers
  subscibedToEmails inMailingList termsSigned termsVersionSigned allowNotifications allowLocation allowPersonalisation
  allowCalendar appVersion appConfigs
  linkCardRewardClaimed stripeCustomerId stripeConnectId EPOSId createdAt updatedAt
  country { name flag alpha2Code alpha3Code callingCodes timezones region }
  currency { code name symbol }
  social { ${socials} }
  emailSettings { transactions offers loyaltyCard eventInvites marketing }
  pushTokens { token device endpointArn parentApp }
  offers { nextToken } tickets { nextToken } conversations { nextToken } reviews { nextToken }
  userEvents { nextToken } loyaltyCards { nextToken } tableBookings { nextToken }
  lists { nextToken } subscriptions { nextToken } checkIns { nextToken }
`;

export const eventTables = `
  items {
    id title capacity price disclaimer quantityAvailable tablesBooked parentType entityId eventId repeatEventId
    status owner createdAt updatedAt
    includes { title quantity description } event { title }
  }
  nextToken
`;
