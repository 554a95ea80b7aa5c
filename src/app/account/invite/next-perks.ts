import type { SpecialOffer } from 'app/api/models/offer';

/** What more friends than these unlock; everything as long as nobody has counted them. */
export function nextPerks(perks: SpecialOffer[], friends?: number): SpecialOffer[] {
  if (friends === undefined) return perks;
  return perks.filter(({ sharePointsRequiredForAccess }) => (sharePointsRequiredForAccess ?? 0) > friends);
}
