import type { SpecialOffer } from 'app/api/models/offer';
import { currentOffers } from 'app/offers/availability/has-ended';
import type { ListedPlace } from 'app/search/places/listed-place';

/**
 * The number on the venue's offers badge. If the venue or its publisher has rewards, the number is 0, and there is no
 * badge.
 */
export function offerCount(place: ListedPlace): number {
  const count = (offers?: { items: SpecialOffer[] } | null) => currentOffers(offers?.items, place).length;
  return count(place.offers) || count(place.publisher?.offers) ? 0 : count(place.activeOffers);
}
