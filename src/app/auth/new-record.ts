/*
 * Builds the user record at sign-up and works out what to update when a record already exists.
 * `newRecord` merges the form's answers with the account's attributes and fills gaps with null or
 * a default. `completedRecord` takes such a record and compares it field by field with the stored
 * one, so it needs a record made from the same `data`.
 */
import { UserRole } from 'app/api/enums/schema-enums';
import type { User, UserPushToken } from 'app/api/models/user';
import type { SignUpData } from './sign-up-data';
import { withPushToken } from './user.service';

interface Surroundings {
  city: string | null;
  profilePicture?: string | null;
  pushToken: UserPushToken | null;
}

/** A new user's record, but for its public name. */
export function newRecord(data: SignUpData, { city, profilePicture, pushToken }: Surroundings): User {
  const { attributes, username, firstName, lastName, dob, gender } = data;
  const now = Date.now();
  return {
    id: attributes.sub,
    role: UserRole.USER,
    cognitoUsername: username,
    firstName: firstName ?? null,
    lastName: lastName ?? null,
    email: data.emailForm || attributes.email || data.email || null,
    phone: (data.phone || attributes.phone_number)?.replace(/\s/g, '') ?? null,
    emailSettings: { transactions: true, offers: true, eventInvites: true, loyaltyCard: true, marketing: true },
    dob: dob ?? null,
    city,
    gender: gender ?? null,
    allowPersonalisation: true,
    points: 0,
    pushTokens: pushToken ? [pushToken] : [],
    inMailingList: data.inMailingList || null,
    termsSigned: data.termsSigned ?? false,
    profilePicture: profilePicture ?? null,
    createdAt: now,
    updatedAt: now,
  };
}

/**
 * What changes in a record that a user completes: the answers just given, what the record lacks and this phone.
 * All else stays as the user has set it.
 */
export function completedRecord(stored: User, record: User, data: SignUpData): Partial<User> {
  // False and empty strings count as answers here, as `isThere` rejects just null and undefined.
  const answers = questions.filter((field) => isThere(data[field])) as string[];
  if (data.emailForm) answers.push('email');
  // A null in `record` never overwrites anything. With "Ann" and no city stored, the answer
  // `lastName: 'Lee'` and a record with the city "Rome", the changes are `lastName` and `city`;
  // "Ann" stays.
  const changes = Object.entries(record).filter(
    ([field, value]) => isThere(value) && (answers.includes(field) || !isThere(stored[field as keyof User])),
  );
  // Spread last below, so that the merged list replaces the one from `record`, which would drop
  // the user's other devices.
  const [phone] = record.pushTokens ?? [];
  return { ...Object.fromEntries(changes), ...(phone && { pushTokens: withPushToken(stored.pushTokens, phone) }) };
}

const questions = ['firstName', 'lastName', 'phone', 'dob', 'gender', 'inMailingList', 'termsSigned'] as const;

/**
 * Zero and false are there: a stored `allowPersonalisation` of false isn't reset to the default
 * true.
 */
const isThere = (value: unknown) => value !== null && value !== undefined;
