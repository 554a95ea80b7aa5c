import type { Identity } from 'app/api/session';

/** What the sign-in provider tells about a user, under the fields of the user's record where there is one. */
export interface SocialProfile {
  firstName?: string | null;
  lastName?: string | null;
  email?: string | null;
  phone?: string | null;
  /** An address, or the key of an uploaded picture. */
  profilePicture?: string | null;
  gender?: string | null;
  /** "YYYY-MM-DD" */
  dob?: string | null;
}

/** What a new user has answered in the first steps. */
export interface SignUpAnswers {
  firstName?: string;
  lastName?: string;
  email?: string;
  phone?: string;
  gender?: string | null;
  /** "YYYY-MM-DD" */
  dob?: string | null;
  termsSigned?: boolean;
  inMailingList?: boolean;
}

/** All that a user's record is made from. */
export interface SignUpData {
  identity: Identity;
  profile: SocialProfile | null;
  /** What the user has answered wins over the profile. */
  answers: SignUpAnswers;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    socialData: SocialProfile;
    'sign-up-data': SignUpAnswers;
  }
}
