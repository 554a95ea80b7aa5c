import type { SpecialOffer } from 'app/api/models/offer';
import { currentOffers } from 'app/offers/availability/has-ended';
import type { ListedPlace } from 'app/search/places/listed-place';

/** The offers that a venue's badge counts. Where there are rewards, also of its publisher, there is no badge. */
export function offerCount(place: ListedPlace): number {
  const count = (offers?: { items: SpecialOffer[] } | null) => currentOffers(offers?.items, place).length;
  return count(place.offers) || count(place.publisher?.offers) ? 0 : count(place.activeOffers);
}
