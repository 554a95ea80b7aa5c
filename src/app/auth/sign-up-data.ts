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
  gender?: string;
  /** "YYYY-MM-DD" */
  dob?: string;
  termsSigned?: boolean;
  inMailingList?: boolean;
}

/** All that a user's record is made from. */
export interface SignUpData extends Identity, SocialProfile, Omit<SignUpAnswers, 'gender' | 'dob'> {
  /** The address that the user has typed. */
  emailForm?: string | null;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    socialData: SocialProfile;
    'sign-up-data': SignUpAnswers;
  }
}
