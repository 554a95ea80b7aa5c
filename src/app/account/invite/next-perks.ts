import type { SpecialOffer } from 'app/api/models/offer';

/** The perks that need more invited friends than the user has. All perks while the number of friends is unknown. */
export function nextPerks(perks: SpecialOffer[], friends?: number): SpecialOffer[] {
  if (friends === undefined) return perks;
  return perks.filter(({ sharePointsRequiredForAccess }) => (sharePointsRequiredForAccess ?? 0) > friends);
}
