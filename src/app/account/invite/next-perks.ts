import type { SpecialOffer } from 'app/api/models/offer';

/** The perks that take more friends than the user has; all perks as long as the friends aren't counted. */
export function nextPerks(perks: SpecialOffer[], friends?: number): SpecialOffer[] {
  if (friends === undefined) return perks;
  return perks.filter(({ sharePointsRequiredForAccess }) => (sharePointsRequiredForAccess ?? 0) > friends);
}
