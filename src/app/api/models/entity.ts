/*
 * Describes a venue record and the smaller records nested in it, such as its settings, contacts
 * and nearby stations. `Entity` adds its own fields to the shared page content and refers to types
 * such as `Event` and `SpecialOffer`, which refer back to it; the imports are type-only, so these
 * cycles leave nothing to load at run time. Apart from `id`, which can only be absent, the venue's
 * fields may be absent or null, and readers must handle both. The last block adds the venue to the
 * store's typed slots.
 */
import type { AwardType, RecordStatus } from '../enums/app-enums';
import type { BookableTable } from './booking';
import type { BookingConfig } from './booking-config';
import type { Event, RepeatEvent } from './event';
import type { FidelConfig } from './loyalty-card';
import type { Highlight } from './media';
import type { SpecialOffer } from './offer';
import type { OpenHours } from './opening-hours';
import type { Checklist, EventFeature, PageContent, Socials } from './page-sections';
import type { PagedList } from './paged-list';
import type { Currency } from './price';
import type { Publisher } from './publisher';
import type { Review, ReviewScores } from './review';
import type { Subscriber } from './subscriber';

export interface ColourScheme {
  primary?: string | null;
  secondary?: string | null;
  text?: string | null;
  buttons?: string | null;
  backgrounds?: string | null;
}

/**
 * `canMessage`, `emailsDisabled` and `reviewsDisabled` exist here and on `Entity` itself. The
 * types don't tie the two copies together: changing one leaves the other as it was, so check which
 * one a caller reads.
 */
export interface EntityConfig {
  loyaltyEnabled?: boolean | null;
  canMessage?: boolean | null;
  canBook?: boolean | null;
  canCheckin?: boolean | null;
  canCall?: boolean | null;
  canEmail?: boolean | null;
  autoResponseMessage?: string | null;
  checkInMessage?: string | null;
  enterVenueCheckInEnabled?: boolean | null;
  colorTheme?: string | null;
  /**
   * Holds separate colours, any of which may be missing, while `colorTheme` is a single text. Note
   * the different spelling of the two names.
   */
  colourScheme?: ColourScheme | null;
  emailsDisabled?: boolean | null;
  reviewsDisabled?: boolean | null;
  enableTrackTrace?: boolean | null;
  bookingConfig?: BookingConfig | null;
}

export interface SafetyData {
  title?: string | null;
  description?: string | null;
  list?: string[] | null;
  links?: string[] | null;
  updated?: string | null;
}

export interface NearbyStation {
  title?: string | null;
  /** The distance from the venue to the station, in metres. */
  distance?: number | null;
  line?: string | null;
  zone?: string | null;
  type?: string | null;
}

export interface MediaChannels {
  youtubeUrl?: string | null;
  spotifyUrl?: string | null;
  deezerUrl?: string | null;
  mixcloudUrl?: string | null;
  amazonMusicUrl?: string | null;
  tidalUrl?: string | null;
  soundcloudUrl?: string | null;
  appleMusicUrl?: string | null;
}

export interface DeliveryAppLink {
  title?: string | null;
  icon?: string | null;
  url?: string | null;
}

/** The editors' review of a venue. */
export interface EditorialReview {
  score?: number | null;
  title?: string | null;
  review?: string | null;
  createdAt?: string | null;
  reviewer?: string | null;
  reviewerPhoto?: string | null;
}

export interface AwardEntry {
  date?: string | null;
  type?: AwardType | null;
}

export interface VenueContact {
  title?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  venue?: string | null;
  email?: string | null;
  phone?: string | null;
  position?: string | null;
  notes?: string | null;
}

export interface CovidMeasures {
  capacityPercentage?: number | null;
  tableLimit?: number | null;
  masksRequired?: boolean | null;
  bookingsRequired?: boolean | null;
  notes?: string | null;
}

export interface GoogleImage {
  /**
   * Attributions in the form that Google's place photos use: HTML text, so links arrive as markup
   * rather than as plain words.
   */
  html_attributions?: string[] | null;
  image?: string | null;
}

/** A venue. */
export interface Entity extends PageContent {
  id?: string;
  title?: string | null;
  /** The venue's name in web addresses. */
  username?: string | null;
  shortUrl?: string | null;
  nickname?: string | null;
  subtitle?: string | null;
  entityTitle?: string | null;
  status?: RecordStatus | null;
  publisherId?: string | null;
  owner?: string | null;
  activated?: boolean | null;
  lastAdminCheck?: string | null;
  lastVetted?: string | null;
  /**
   * Text, unlike `createdAt` of a chat or a message, which is a number. Convert one of them before
   * comparing or sorting the two together.
   */
  createdAt?: string | null;
  updatedAt?: string | null;

  /** The title of the venue's city. */
  city?: string | null;
  /** The title of the city's area in which the venue lies, or "na". */
  area?: string | null;
  position?: string | null;
  nearbyStations?: NearbyStation[] | null;

  description?: string | null;
  summary?: string | null;
  uniqueAspect?: string | null;
  emojiSummary?: string[] | null;
  notes?: string | null;
  rules?: string | null;
  asFeaturedOn?: string[] | null;
  hospitalityType?: string | null;

  /** The titles of the venue's categories and sub-categories. */
  categories?: string[] | null;
  influencerCategories?: string[] | null;
  tags?: string[] | null;
  cuisines?: string[] | null;
  dietryOptions?: string[] | null;
  /** The venue's price level, from 1 to 4. */
  price?: number | null;
  isNotVenue?: boolean | null;
  accessToZelkTrovane?: boolean | null;

  phone?: string | null;
  internationalPhoneNumber?: string | null;
  whatsappNumber?: string | null;
  email?: string | null;
  marketingEmail?: string | null;
  websiteUrl?: string | null;
  firstName?: string | null;
  /**
   * The capital L is part of the key. Property names are case-sensitive, so `lastName`, as in
   * `VenueContact`, doesn't exist on a venue.
   */
  LastName?: string | null;
  hasEmailed?: boolean | null;
  canMessage?: boolean | null;
  emailsDisabled?: boolean | null;
  reviewsDisabled?: boolean | null;
  forceupdate?: boolean | null;
  socials?: Socials | null;
  mediaChannels?: MediaChannels | null;
  contacts?: VenueContact[] | null;

  venueImageForZelkfluencer?: string | null;
  virtualTourUrl?: string | null;
  googleImages?: GoogleImage[] | null;
  highlights?: Highlight[] | null;

  openHours?: OpenHours | null;
  /**
   * Text, whereas the times in `openHours` are decimal numbers, such as 17.5 for 17:30. The two
   * forms can't be compared without a conversion.
   */
  opens?: string | null;
  closes?: string | null;
  bookingUrl?: string | null;
  orderfromTableUrl?: string | null;
  minBookingLimit?: number | null;
  maxBookingLimit?: number | null;
  capacity?: number | null;
  acceptWalkIns?: boolean | null;
  outdoorArea?: boolean | null;
  outdoorHeating?: boolean | null;
  hasStudentDiscount?: boolean | null;
  config?: EntityConfig | null;
  currency?: Currency | null;
  foodDeliveryAppLinks?: DeliveryAppLink[] | null;

  entityFeatures?: EventFeature[] | null;
  safetyChecklist?: Checklist | null;
  venueSafetyData?: SafetyData | null;
  covidMeasures?: CovidMeasures | null;

  reviewRating?: number | null;
  reviewCount?: number | null;
  reviewScores?: ReviewScores | null;
  /**
   * A single record with its own score, kept apart from the paged `reviews` and from
   * `reviewRating`.
   */
  zelkReview?: EditorialReview | null;
  zelkAwards?: AwardEntry[] | null;

  score?: number | null;
  trendingScore?: number | null;
  score_before_boost?: number | null;
  boost_multiplier?: number | null;
  boost_until?: string | null;
  boostPurchaseId?: string | null;
  featured?: boolean | null;
  verified?: boolean | null;

  /**
   * The counters may be absent or null as well as 0. Adding 1 to an absent counter gives NaN,
   * while `(viewCount ?? 0) + 1` gives 1.
   */
  subscriberCount?: number | null;
  viewCount?: number | null;
  bookCount?: number | null;
  shareCount?: number | null;
  checkInCount?: number | null;
  addToListCount?: number | null;

  /**
   * Plain strings, while `offers` below holds whole offer records, page by page.
   */
  offersArray?: string[] | null;
  subscribeOfferId?: string | null;
  qrIds?: string[] | null;
  pushTimestamp?: number | null;
  pushTimestamps?: number[] | null;
  stripeSubscriptionItemId?: string | null;
  fidelConfig?: FidelConfig | null;

  publisher?: Publisher | null;
  /**
   * The lists from here on may hold only some of their records. A `nextToken` that isn't null
   * means that more pages exist, so the length of `items` is no reliable total.
   */
  events?: PagedList<Event> | null;
  repeatEvents?: PagedList<RepeatEvent> | null;
  offers?: PagedList<SpecialOffer> | null;
  reviews?: PagedList<Review> | null;
  bookingTables?: PagedList<BookableTable> | null;
  tables?: PagedList<BookableTable> | null;
  subscribers?: PagedList<Subscriber> | null;
}

/**
 * Merges a key into the store's `ObjectSlots` interface, so that the slot's name leads to the type
 * of its value. The module path must match the store's own, and another declaration of
 * `currentEntity` with a different type wouldn't compile.
 */
declare module 'app/core/store/slots' {
  interface ObjectSlots {
    currentEntity: Entity;
  }
}
