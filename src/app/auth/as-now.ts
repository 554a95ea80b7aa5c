import type { User } from 'app/api/models/user';

/**
 * Returns the person's record. If the person is the signed-in user, takes the latest data from `user`: the given
 * record may contain an old name, or an old photo that is deleted by now.
 */
export function asNow<Person extends User | null | undefined>(person: Person, user: User | null): Person {
  return user && person?.id === user.id ? { ...person, ...user } : person;
}
