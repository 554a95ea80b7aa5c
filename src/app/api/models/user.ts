import type { DevicePlatform, RecordStatus } from '../enums/app-enums';
import type { UserRole } from '../enums/schema-enums';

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

/** One device on which the user receives push notifications. */
export interface UserPushToken {
  token?: string | null;
  device?: DevicePlatform | null;
  endpointArn?: string | null;
  parentApp?: string | null;
}

export interface User {
  id?: string;
  cognitoUsername?: string | null;
  username?: string | null;
  role?: UserRole | null;
  status?: RecordStatus | null;
  blocked?: boolean | null;
  firstName?: string | null;
  lastName?: string | null;
  preferredTitle?: string | null;
  bio?: string | null;
  summary?: string | null;
  email?: string | null;
  phone?: string | null;
  dob?: string | null;
  gender?: string | null;
  city?: string | null;
  categories?: string[] | null;
  profilePicture?: string | null;
  social?: { facebook?: string | null; instagram?: string | null; twitter?: string | null } | null;
  isInfluencer?: string | null;
  placesAddedToListCount?: number | null;
  points?: number | null;
  emailSettings?: EmailSettings | null;
  allowNotifications?: boolean | null;
  allowLocation?: boolean | null;
  allowPersonalisation?: boolean | null;
  allowCalendar?: boolean | null;
  termsSigned?: boolean | null;
  inMailingList?: boolean | null;
  invitedUsers?: string[] | null;
  linkedCards?: LinkedCard[] | null;
  pushTokens?: UserPushToken[] | null;
  stripeCustomerId?: string | null;
  appVersion?: string | null;
  appConfigs?: unknown;
  lastLoggedIn?: string | null;
  createdAt?: number | null;
  updatedAt?: number | null;
}
