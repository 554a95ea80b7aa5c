import type { LoyaltyCard, LoyaltyTier } from 'app/api/models/loyalty-card';

/** How far the points of a card have brought its owner. */
export interface TierStanding {
  currentTier: LoyaltyTier | null;
  nextTier: LoyaltyTier | null;
  pointsToNext: number;
  /** The way from the current tier to the next one, from 0 to 1. */
  progress: number;
}

/** The business's tiers come in the order of their points. */
export function tierStanding({ totalPoints, publisher }: LoyaltyCard): TierStanding {
  const points = totalPoints ?? 0;
  const tiers = publisher?.config?.loyaltyConfig?.tiers ?? [];
  const reached = tiers.filter(({ pointsRequired }) => points >= (pointsRequired ?? 0));
  const currentTier = reached.at(-1) ?? null;
  // A single tier is reached or not; nothing leads up to it.
  const nextTier = (tiers.length > 1 && tiers[reached.length]) || null;
  if (!nextTier) return { currentTier, nextTier, pointsToNext: 0, progress: 0 };

  const from = currentTier?.pointsRequired ?? 0;
  const to = nextTier.pointsRequired!;
  return { currentTier, nextTier, pointsToNext: to - points, progress: (points - from) / (to - from) };
}
