import type { User } from 'app/api/models/user';
import { isRelayAddress } from 'app/auth/contact-patterns';

/** Whether the user has given an e-mail address. A relay address doesn't count, because it hides the real address. */
export const emailConfirmed = ({ email }: User) => !!email && !isRelayAddress(email);

/** The part of the profile that is complete, from 0 to 1. */
export function profileCompletion(user: User): number {
  const items = [emailConfirmed(user), user.dob, user.city, user.phone, user.profilePicture];
  return items.filter(Boolean).length / items.length;
}
