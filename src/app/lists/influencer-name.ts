import type { User } from 'app/api/models/user';

/** People know them by their handle. */
export const influencerName = ({ social, firstName, lastName }: User) =>
  social?.instagram || [firstName, lastName].filter(Boolean).join(' ');
