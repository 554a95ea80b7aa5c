import type { User } from 'app/api/models/user';

/** What stands for a user; who signed up with an email address hasn't told a name yet. */
export const userName = ({ firstName, lastName, email, phone }: User) =>
  [firstName, lastName].filter(Boolean).join(' ') || email || phone;
