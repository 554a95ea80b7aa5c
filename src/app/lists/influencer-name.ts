import type { User } from 'app/api/models/user';

/** People know them by their handle. */
export const influencerName = (user?: User | null): string => user?.social?.instagram || fullName(user);

export const fullName = (user?: User | null): string =>
  [user?.firstName, user?.lastName].filter(Boolean).join(' ') || 'Anonymous';
