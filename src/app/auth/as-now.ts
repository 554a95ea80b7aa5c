import type { User } from 'app/api/models/user';

/**
 * Updates a person's record from the signed-in user's, if both are the same user. The record may be old: the user may
 * have changed their name since, or their photo, and the old photo is deleted.
 */
export function asNow<Person extends User | null | undefined>(person: Person, user: User | null): Person {
  return user && person?.id === user.id ? { ...person, ...user } : person;
}
