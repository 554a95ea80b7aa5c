import type { LoyaltyCard, LoyaltyTier } from 'app/api/models/loyalty-card';

/** The tier that a card's owner has reached, and the progress to the next one. */
export interface TierStanding {
  currentTier: LoyaltyTier | null;
  nextTier: LoyaltyTier | null;
  pointsToNext: number;
  /** Progress from the current tier to the next one, from 0 to 1. */
  progress: number;
}

/** Finds the current and the next tier of a card. The business's tiers have to be sorted by points. */
export function tierStanding({ totalPoints, publisher }: LoyaltyCard): TierStanding {
  const points = totalPoints ?? 0;
  const tiers = publisher?.config?.loyaltyConfig?.tiers ?? [];
  const reached = tiers.filter(({ pointsRequired }) => points >= (pointsRequired ?? 0));
  const currentTier = reached.at(-1) ?? null;
  // If the business has only one tier, there is no progress to show.
  const nextTier = (tiers.length > 1 && tiers[reached.length]) || null;
  if (!nextTier) return { currentTier, nextTier, pointsToNext: 0, progress: 0 };

  const from = currentTier?.pointsRequired ?? 0;
  const to = nextTier.pointsRequired!;
  return { currentTier, nextTier, pointsToNext: to - points, progress: (points - from) / (to - from) };
}
