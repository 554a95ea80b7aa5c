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
  /** "YYYY-MM-DD" */
  dob?: string | null;
}

/** A new user's answers in the first steps. */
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

/** The data from which a user's record is created. */
export interface SignUpData {
  identity: Identity;
  profile: SocialProfile | null;
  /** The user's own answers, which take precedence over the profile. */
  answers: SignUpAnswers;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    socialData: SocialProfile;
    'sign-up-data': SignUpAnswers;
  }
}
