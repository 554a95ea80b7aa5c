import type { DevicePlatform, RecordStatus } from '../enums/app-enums';
import type { UserRole } from '../enums/schema-enums';
import type { TableBookingRequest } from './booking';
import type { ConvoLink } from './conversation';
import type { Country } from './location';
import type { LoyaltyCard } from './loyalty-card';
import type { ClaimedOffer } from './offer';
import type { Socials } from './page-sections';
import type { PagedList } from './paged-list';
import type { UserWishListLink } from './place-collection';
import type { Currency } from './price';
import type { Review } from './review';
import type { Subscriber } from './subscriber';
import type { Ticket } from './ticket';
import type { UserEvent } from './user-event';

export interface EmailSettings {
  transactions?: boolean | null;
  offers?: boolean | null;
  loyaltyCard?: boolean | null;
  eventInvites?: boolean | null;
  marketing?: boolean | null;
}

/** A payment card that the user linked. */
export interface LinkedCard {
  id?: string;
  scheme?: string | null;
  firstNumbers?: string | null;
  lastNumbers?: string | null;
  expMonth?: number | null;
  expYear?: number | null;
  expDate?: string | null;
  countryCode?: string | null;
  created?: string | null;
  updated?: string | null;
  live?: boolean | null;
  programId?: string | null;
  accountId?: string | null;
  type?: string | null;
}

/** A device on which the user receives push notifications. */
export interface UserPushToken {
  token?: string | null;
  device?: DevicePlatform | null;
  endpointArn?: string | null;
  parentApp?: string | null;
}

export interface User {
  id?: string;
  /** The user name of the account. Records that belong to the user contain this name in `owners`. */
  cognitoUsername?: string | null;
  /** The user's unique handle. */
  username?: string | null;
  role?: UserRole | null;
  status?: RecordStatus | null;
  blocked?: boolean | null;
  disabled?: boolean | null;
  activated?: boolean | null;
  createdAt?: number | null;
  updatedAt?: number | null;
  lastLoggedIn?: string | null;

  firstName?: string | null;
  lastName?: string | null;
  preferredTitle?: string | null;
  bio?: string | null;
  summary?: string | null;
  email?: string | null;
  phone?: string | null;
  dob?: string | null;
  gender?: string | null;
  /** The title of the user's city. */
  city?: string | null;
  country?: Country | null;
  currency?: Currency | null;
  locale?: string | null;
  isStudent?: boolean | null;
  /** The titles of the categories that the user prefers. */
  categories?: string[] | null;
  profilePicture?: string | null;
  social?: Socials | null;
  /** "true" if the user is an influencer, whose public lists the app shows to other users. */
  isInfluencer?: string | null;
  placesAddedToListCount?: number | null;
  points?: number | null;
  accumulatedPoints?: number | null;
  /** Ids of the users who joined through this user's invitation. */
  invitedUsers?: string[] | null;

  emailSettings?: EmailSettings | null;
  subscibedToEmails?: boolean | null;
  inMailingList?: boolean | null;
  termsSigned?: boolean | null;
  termsVersionSigned?: string | null;
  allowNotifications?: boolean | null;
  allowLocation?: boolean | null;
  allowPersonalisation?: boolean | null;
  allowCalendar?: boolean | null;
  pushTokens?: UserPushToken[] | null;
  appVersion?: string | null;
  appConfigs?: unknown;

  linkedCards?: LinkedCard[] | null;
  linkCardRewardClaimed?: boolean | null;
  stripeCustomerId?: string | null;
  stripeConnectId?: string | null;
  EPOSId?: string | null;

  offers?: PagedList<ClaimedOffer> | null;
  tickets?: PagedList<Ticket> | null;
  conversations?: PagedList<ConvoLink> | null;
  reviews?: PagedList<Review> | null;
  userEvents?: PagedList<UserEvent> | null;
  loyaltyCards?: PagedList<LoyaltyCard> | null;
  tableBookings?: PagedList<TableBookingRequest> | null;
  lists?: PagedList<UserWishListLink> | null;
  subscriptions?: PagedList<Subscriber> | null;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    currentUser: User;
    /** The signed-in user's id. It is also saved on the device, to tell whose data is there. */
    userId: { id: string };
    'user-linked-cards': LinkedCard[];
  }
}
