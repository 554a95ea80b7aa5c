import { names } from 'app/api/enums/names';

/** The quick links of a venue's card. */
export const PlaceCardEvent = names(
  'MENU',
  'DIRECTIONS',
  'FEATURES',
  'BOOKING',
  'CONTACT',
  'LIST',
  'DAY_PLAN',
  'SHARE',
  'SAFETY',
  'HOURS',
);
export type PlaceCardEvent = keyof typeof PlaceCardEvent;
