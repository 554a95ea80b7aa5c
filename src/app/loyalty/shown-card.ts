/*
 * Builds a display copy of a card without changing the given one: each level that differs is
 * spread into a new object, with totals of at least 0, sorted tiers, and only the venues and
 * rewards that count.
 */
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import type { LoyaltyCard, LoyaltyConfig } from 'app/api/models/loyalty-card';

/**
 * Prepares a loyalty card's data for display. Null if the user has never had the card. Undefined if the user has removed
 * it, or if its business was deleted.
 */
export function asShown(card: LoyaltyCard | null): LoyaltyCard | null | undefined {
  if (!card) return null;
  if (!card.publisher || card.status === RecordStatus.INACTIVE) return undefined;
  const { publisher } = card;
  const { config, entities, offers } = publisher;
  return {
    ...card,
    totalPoints: notNegative(card.totalPoints),
    totalSpendablePoints: notNegative(card.totalSpendablePoints),
    pendingPoints: notNegative(card.pendingPoints),
    publisher: {
      ...publisher,
      config: config && { ...config, loyaltyConfig: config.loyaltyConfig && inOrder(config.loyaltyConfig) },
      entities: entities && { ...entities, items: entities.items.filter(givesPoints) },
    },
    rewards: offers && { ...offers, items: offers.items.filter(({ type }) => type === 'REWARD') },
  };
}

/**
 * A balance of -30 or a missing one becomes 0.
 */
const notNegative = (points: number | null | undefined) => Math.max(points ?? 0, 0);

/**
 * Sorts by points from low to high, which `tierStanding` needs to find the current and the next
 * tier; a tier without `pointsRequired` sorts as 0. `map` has already made a new array, so `sort`
 * doesn't reorder the given card's tiers. Blank benefits are dropped.
 */
const inOrder = ({ tiers, ...config }: LoyaltyConfig): LoyaltyConfig => ({
  ...config,
  tiers: tiers
    ?.map((tier) => ({ ...tier, benefits: tier.benefits?.filter((benefit) => benefit?.trim()) }))
    .sort((one, other) => (one.pointsRequired ?? 0) - (other.pointsRequired ?? 0)),
});

const givesPoints = ({ fidelConfig }: Entity) => !!fidelConfig?.locationId && fidelConfig.status === 'ACTIVE';
