import type { User } from 'app/api/models/user';

/**
 * The person's record, with the signed-in user's latest data if both are the same user. The record may be old: the
 * user may have changed their name since, or their photo, and the old photo is deleted.
 */
export function asNow<Person extends User | null | undefined>(person: Person, user: User | null): Person {
  return user && person?.id === user.id ? { ...person, ...user } : person;
}
