import type { User } from 'app/api/models/user';
import { isRelayAddress } from 'app/auth/contact-patterns';

/** An address that hides the user's own doesn't count. */
export const emailConfirmed = ({ email }: User) => !!email && !isRelayAddress(email);

/** From 0 to 1, where nothing is missing. */
export function profileCompletion(user: User): number {
  const items = [emailConfirmed(user), user.dob, user.city, user.phone, user.profilePicture];
  return items.filter(Boolean).length / items.length;
}
