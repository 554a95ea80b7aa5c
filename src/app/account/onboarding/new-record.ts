/*
 * Builds a user's record from the sign-in account, the provider's profile and the user's answers.
 * For an existing user, the same new record then serves as the source for completedRecord, which
 * picks out the fields worth changing. Null stands for an unknown value throughout and never
 * overwrites a stored one.
 */
import { UserRole } from 'app/api/enums/schema-enums';
import type { User, UserPushToken } from 'app/api/models/user';
import type { SignUpAnswers, SignUpData } from 'app/auth/sign-up-data';
import { isNotNull } from 'app/core/is-not-null';

interface Surroundings {
  city: string | null;
  pushToken: UserPushToken | null;
}

/** A new user's record, without the public name that is added before saving. */
export function newRecord({ identity, profile, answers }: SignUpData, { city, pushToken }: Surroundings): User {
  const { username, attributes } = identity;
  // Answers override the profile even when they are null: a `dob` of null hides the provider's
  // date of birth.
  const { firstName, lastName, phone, dob, gender } = { ...profile, ...answers };
  const now = Date.now();
  return {
    id: attributes.sub,
    role: UserRole.USER,
    cognitoUsername: username,
    firstName: firstName ?? attributes.given_name ?? null,
    lastName: lastName ?? attributes.family_name ?? null,
    email: answers.email || attributes.email || profile?.email || null,
    phone: (phone || attributes.phone_number)?.replace(/\s/g, '') ?? null,
    emailSettings: { transactions: true, offers: true, eventInvites: true, loyaltyCard: true, marketing: true },
    dob: dob ?? null,
    city,
    gender: gender ?? null,
    allowPersonalisation: true,
    points: 0,
    pushTokens: pushToken ? [pushToken] : [],
    inMailingList: answers.inMailingList || null,
    termsSigned: answers.termsSigned ?? false,
    profilePicture: profile?.profilePicture ?? null,
    createdAt: now,
    updatedAt: now,
  };
}

/**
 * The changes that complete an existing record: the user's new answers, and the fields that the record lacks. All other
 * fields keep their values.
 */
export function completedRecord(stored: User, record: User, answers: SignUpAnswers): Partial<User> {
  const isLacking = (field: string) => !isNotNull(stored[field as keyof User]);
  // Decides only whether a field was answered. The value comes from the new record, where a phone
  // number, for example, has already lost its spaces.
  const isAnswered = (field: string) => isNotNull(answers[field as keyof SignUpAnswers]);
  const changes = Object.entries(record).filter(
    ([field, value]) => isNotNull(value) && (isAnswered(field) || isLacking(field)),
  );
  return Object.fromEntries(changes);
}
