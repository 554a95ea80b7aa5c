import type { SpecialOffer } from 'app/api/models/offer';

/**
 * A reward of a loyalty card. `missing` says what the user still lacks to claim it, such as "30 points to go"; null if
 * the user can claim it.
 */
export interface CardReward {
  offer: SpecialOffer;
  missing: string | null;
}
