/*
 * Describes the record of a publisher, with its settings nested two levels deep: `config` holds
 * the general settings, and within it `bookingsConfig` and `loyaltyConfig` hold those of one
 * feature each. Every field is optional, so a record may be partial and readers must handle gaps
 * at each level. The imports are type-only and leave no trace at run time, which matters because
 * they form a circle: publisher, review, user, subscriber and back to publisher.
 */
import type { RecordStatus } from '../enums/app-enums';
import type { UserRole } from '../enums/schema-enums';
import type { BookingProvider, BookingType } from './booking-config';
import type { Entity, VenueContact } from './entity';
import type { Event, RepeatEvent } from './event';
import type { Address, Country } from './location';
import type { FidelConfig, LoyaltyConfig } from './loyalty-card';
import type { SpecialOffer } from './offer';
import type { Socials } from './page-sections';
import type { PagedList } from './paged-list';
import type { Currency } from './price';
import type { Review } from './review';

export interface PublisherBookingsConfig {
  bookingProvider?: BookingProvider | null;
  integratePOS?: boolean | null;
  bookingTypes?: BookingType[] | null;
  /**
   * Separate from the field of the same name on `Publisher`; setting one doesn't change the other.
   */
  emailsDisabled?: boolean | null;
}

export interface PublisherConfig {
  type?: string | null;
  isBespoke?: boolean | null;
  standAloneVenue?: boolean | null;
  notificationsEnabled?: boolean | null;
  mailMarketingProvider?: string | null;
  paymentProvier?: string | null;
  POSProviders?: string[] | null;
  bookingsConfig?: PublisherBookingsConfig | null;
  loyaltyConfig?: LoyaltyConfig | null;
}

/** A business or a promoter: the owner of venues, events and offers. */
export interface Publisher {
  /**
   * May be missing, but unlike the other fields its type excludes null.
   */
  id?: string;
  cognitoUsername?: string | null;
  owner?: string | null;
  editors?: string[] | null;
  username?: string | null;
  role?: UserRole | null;
  publisherType?: string | null;
  status?: RecordStatus | null;
  activated?: boolean | null;
  activationDate?: string | null;
  termsVersionSigned?: string | null;
  /**
   * A text, whereas `User` and `Review` hold their `createdAt` as a number, so convert one before
   * comparing or sorting them together.
   */
  createdAt?: string | null;
  updatedAt?: string | null;

  businessName?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  description?: string | null;
  bio?: string | null;
  logo?: string | null;
  profilePicture?: string | null;

  email?: string | null;
  financeEmail?: string | null;
  phone?: string | null;
  whatsappNumber?: string | null;
  websiteUrl?: string | null;
  canMessage?: boolean | null;
  emailsDisabled?: boolean | null;
  subscibedToEmails?: boolean | null;
  reviewsDisabled?: boolean | null;
  socials?: Socials | null;
  contacts?: VenueContact[] | null;

  address?: Address | null;
  country?: Country | null;
  /**
   * The amount of a `Coupon` counts in the minor unit of this currency: with pounds, a
   * `discountAmount` of 500 takes off £5.00.
   */
  currency?: Currency | null;
  timezone?: string | null;
  timezoneOffset?: number | null;

  /** The id of the account at the payment provider that receives the money for tickets. */
  stripeConnectId?: string | null;
  stripeCustomerId?: string | null;
  fidelId?: string | null;
  fidelConfig?: FidelConfig | null;

  reviewRating?: number | null;
  reviewCount?: number | null;
  subscriberCount?: number | null;
  loyaltyCount?: number | null;
  pushTimestamps?: number[] | null;
  /**
   * Both this and the configs inside it may be null, so a read needs a check at each step, as in
   * `config?.bookingsConfig?.bookingTypes`.
   */
  config?: PublisherConfig | null;

  events?: PagedList<Event> | null;
  repeatEvents?: PagedList<RepeatEvent> | null;
  entities?: PagedList<Entity> | null;
  offers?: PagedList<SpecialOffer> | null;
  reviews?: PagedList<Review> | null;
}
