import type { User } from 'app/api/models/user';

/**
 * Somebody as a screen may show them that has read them long ago. The signed-in user may have changed their photo or
 * name since, and the old photo is gone.
 */
export function asNow<Person extends User | null | undefined>(person: Person, user: User | null): Person {
  return user && person?.id === user.id ? { ...person, ...user } : person;
}
