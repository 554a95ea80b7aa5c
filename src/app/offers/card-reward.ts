import type { SpecialOffer } from 'app/api/models/offer';

/** A reward of a loyalty card, and what the card's owner lacks for it, in one line. */
export interface CardReward {
  offer: SpecialOffer;
  missing: string | null;
}
