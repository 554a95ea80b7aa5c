import type { User } from 'app/api/models/user';

/** Returns the user's first and last name; empty if they haven't entered a name yet. */
export const fullName = ({ firstName, lastName }: User): string => [firstName, lastName].filter(Boolean).join(' ');
