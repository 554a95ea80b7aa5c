import type { User } from 'app/api/models/user';

/** Empty for who hasn't told a name yet. */
export const fullName = ({ firstName, lastName }: User): string => [firstName, lastName].filter(Boolean).join(' ');
