import { formatNumber } from '@angular/common';
import type { LoyaltyCard, LoyaltyTier } from 'app/api/models/loyalty-card';
import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { hasEnded } from 'app/offers/availability/has-ended';
import { firstDayText, hasBegun } from 'app/offers/availability/offer-availability';
import type { CardReward } from 'app/offers/card-reward';
import { tierStanding } from '../tier-standing';

/**
 * The card's rewards, the cheapest first, each with the tier that it requires. The cheapest reward for the owner's
 * current tier comes before all others.
 */
export function mapLoyaltyRewards(card: LoyaltyCard): SpecialOffer[] {
  const { currentTier } = tierStanding(card);
  const rewards = (card.rewards?.items ?? [])
    .map((reward) => ({ ...reward, availableTier: tierOf(reward, card) }))
    .toSorted((one, other) => priceOf(one) - priceOf(other));
  const highlight = rewards.find(({ availableTier }) => availableTier && availableTier === currentTier);
  return highlight ? [highlight, ...rewards.filter((reward) => reward !== highlight)] : rewards;
}

/**
 * The latest data of a reward that the user has opened, and why the user can't claim it. If the reward was deleted, its
 * data stay unchanged.
 */
export function rewardNow(card: LoyaltyCard, opened: SpecialOffer, at: Date): CardReward {
  const reward = card.rewards?.items.find(({ id }) => id === opened.id) ?? opened;
  return { offer: { ...reward, publisher: card.publisher }, missing: whatIsMissing(card, reward, at) };
}

/**
 * A short text that says why the card's owner can't claim a reward: the reward is over or hasn't begun, or the owner
 * lacks its tier or points. Null if the owner can claim the reward.
 */
export function whatIsMissing(card: LoyaltyCard, reward: SpecialOffer, at: Date): string | null {
  // A reward for all venues uses the time zone of the business's first venue.
  if (hasEnded(reward, at, reward.entity ?? card.publisher?.entities?.items[0])) return translate('OFFERS.gone');
  const tier = tierOf(reward, card);
  if (tier && (card.totalPoints ?? 0) < tier.pointsRequired!) {
    return translate('LOYALTY.MISSING.tier', { tier: tier.title });
  }
  const missing = missingPoints(card, reward);
  if (missing > 0) {
    const points = formatNumber(missing, 'en');
    return translate(missing === 1 ? 'LOYALTY.MISSING.point' : 'LOYALTY.MISSING.points', { points });
  }
  return hasBegun(reward, at) ? null : translate('LOYALTY.MISSING.time', { date: firstDayText(reward) });
}

export const canPay = (card: LoyaltyCard, reward: SpecialOffer) => missingPoints(card, reward) <= 0;

/**
 * The points that the card's owner lacks for a reward; 0 or less if the owner has enough. Rounded to three decimals,
 * like the balance on the screen: otherwise, 120 - 105.3 would be 14.700000000000003.
 */
const missingPoints = ({ totalSpendablePoints }: LoyaltyCard, reward: SpecialOffer) =>
  Math.round((priceOf(reward) - (totalSpendablePoints ?? 0)) * 1000) / 1000;

const priceOf = ({ loyaltyPointsRequired }: SpecialOffer) => loyaltyPointsRequired ?? 0;

/**
 * The tier that a reward requires, found by the tier's points. Undefined if the reward requires no tier, or if the
 * business has deleted that tier.
 */
function tierOf(reward: SpecialOffer, { publisher }: LoyaltyCard): LoyaltyTier | undefined {
  const points = reward.totalLoyaltyPointsRequiredForAccess;
  const tiers = publisher?.config?.loyaltyConfig?.tiers;
  return points ? tiers?.find(({ pointsRequired }) => pointsRequired === points) : undefined;
}
