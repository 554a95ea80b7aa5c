import { names } from 'app/api/enums/names';

/** What a venue card's quick links ask for. */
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
