import type { LoyaltyCard, LoyaltyTier } from 'app/api/models/loyalty-card';
import type { SpecialOffer } from 'app/api/models/offer';
import { hasBegun } from 'app/offers/availability/offer-availability';
import { tierStanding } from '../tier-standing';

/** The cheapest rewards first, but before them one that the current tier has unlocked. Each names its own tier. */
export function mapLoyaltyRewards(card: LoyaltyCard): SpecialOffer[] {
  const { currentTier } = tierStanding(card);
  const rewards = (card.rewards?.items ?? [])
    .map((reward) => ({ ...reward, availableTier: tierOf(reward, card) }))
    .toSorted((one, other) => priceOf(one) - priceOf(other));
  const highlight = rewards.find(({ availableTier }) => availableTier && availableTier === currentTier);
  return highlight ? [highlight, ...rewards.filter((reward) => reward !== highlight)] : rewards;
}

/** Whether the reward is there by now, the card's points pay for it, and its owner has reached the reward's tier. */
export function canClaim(card: LoyaltyCard, reward: SpecialOffer, at: Date): boolean {
  const tier = tierOf(reward, card);
  const isReached = !tier || (card.totalPoints ?? 0) >= tier.pointsRequired!;
  return hasBegun(reward, at) && canPay(card, reward) && isReached;
}

export const canPay = ({ totalSpendablePoints }: LoyaltyCard, reward: SpecialOffer) =>
  priceOf(reward) <= (totalSpendablePoints ?? 0);

const priceOf = ({ loyaltyPointsRequired }: SpecialOffer) => loyaltyPointsRequired ?? 0;

/** A reward names its tier by the points that the tier takes. A tier that the business has given up locks nothing. */
function tierOf(reward: SpecialOffer, { publisher }: LoyaltyCard): LoyaltyTier | undefined {
  const points = reward.totalLoyaltyPointsRequiredForAccess;
  const tiers = publisher?.config?.loyaltyConfig?.tiers;
  return points ? tiers?.find(({ pointsRequired }) => pointsRequired === points) : undefined;
}
