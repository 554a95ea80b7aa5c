import type { ListedPlace } from 'app/search/places/listed-place';

/** The offers that a venue's badge counts. Where there are rewards, also of its publisher, there is no badge. */
export function offerCount({ offers, publisher, activeOffers }: ListedPlace): number {
  const hasRewards = !!offers?.items.length || !!publisher?.offers?.items.length;
  return hasRewards ? 0 : (activeOffers?.items.length ?? 0);
}
