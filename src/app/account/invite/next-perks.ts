import type { SpecialOffer } from 'app/api/models/offer';

/** The perks that the user hasn't invited enough friends for yet. All perks while the number of friends is unknown. */
export function nextPerks(perks: SpecialOffer[], friends?: number): SpecialOffer[] {
  if (friends === undefined) return perks;
  return perks.filter(({ sharePointsRequiredForAccess }) => (sharePointsRequiredForAccess ?? 0) > friends);
}
