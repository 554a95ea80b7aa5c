import type { Identity } from 'app/api/session';

/** The user's profile at the sign-in provider, with the field names of the user's record. */
export interface SocialProfile {
  firstName?: string | null;
  lastName?: string | null;
  email?: string | null;
  phone?: string | null;
  /** A web address, or the key of an uploaded picture. */
  profilePicture?: string | null;
  gender?: string | null;
  /** The date of birth, as "YYYY-MM-DD". */
  dob?: string | null;
}

/** The data that a new user enters during the onboarding. */
export interface SignUpAnswers {
  firstName?: string;
  lastName?: string;
  email?: string;
  phone?: string;
  gender?: string | null;
  /** The date of birth, as "YYYY-MM-DD". */
  dob?: string | null;
  termsSigned?: boolean;
  inMailingList?: boolean;
}

/** The data from which a user's record is created. */
export interface SignUpData {
  identity: Identity;
  profile: SocialProfile | null;
  /** The data that the user has entered. It takes precedence over the provider's profile. */
  answers: SignUpAnswers;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    socialData: SocialProfile;
    'sign-up-data': SignUpAnswers;
  }
}
