import type { User } from 'app/api/models/user';

/**
 * The person as they are now, though their record was read some time ago. The signed-in user may have changed their
 * photo or name since, and the old photo is gone.
 */
export function asNow<Person extends User | null | undefined>(person: Person, user: User | null): Person {
  return user && person?.id === user.id ? { ...person, ...user } : person;
}
