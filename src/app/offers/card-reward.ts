import type { SpecialOffer } from 'app/api/models/offer';

/** A reward of a loyalty card, with a short text on what the user still lacks to claim it; null if nothing. */
export interface CardReward {
  offer: SpecialOffer;
  missing: string | null;
}
