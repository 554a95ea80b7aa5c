import type { SpecialOffer } from 'app/api/models/offer';
import { currentOffers } from 'app/offers/availability/has-ended';
import type { ListedPlace } from 'app/search/places/listed-place';

/**
 * The number on the venue's offers badge; 0 hides the badge. The badge is always hidden if the venue, or the business
 * that owns it, has rewards.
 */
export function offerCount(place: ListedPlace): number {
  const count = (offers?: { items: SpecialOffer[] } | null) => currentOffers(offers?.items, place).length;
  return count(place.offers) || count(place.publisher?.offers) ? 0 : count(place.activeOffers);
}
