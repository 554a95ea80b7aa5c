import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { canClaim, mapLoyaltyRewards } from './card-rewards';

const tiers = [0, 100, 500].map((pointsRequired) => ({ id: `${pointsRequired}`, pointsRequired }));

function cardWith(totalPoints: number, totalSpendablePoints: number, rewards: object[] = []): LoyaltyCard {
  return {
    totalPoints,
    totalSpendablePoints,
    rewards: { items: rewards, nextToken: null },
    publisher: { config: { loyaltyConfig: { tiers } } },
  };
}

it.each([
  { is: 'just paid for', card: cardWith(100, 100), reward: { loyaltyPointsRequired: 100 }, claimable: true },
  { is: 'a point too dear', card: cardWith(400, 99), reward: { loyaltyPointsRequired: 100 }, claimable: false },
  { is: 'free', card: cardWith(0, 0), reward: {}, claimable: true },
  { is: 'there from today on', card: cardWith(0, 0), reward: { dateAvailable: '2015-06-15' }, claimable: true },
  { is: 'there from tomorrow on', card: cardWith(0, 0), reward: { dateAvailable: '2015-06-16' }, claimable: false },
  {
    is: 'for a higher tier',
    card: cardWith(300, 1000),
    reward: { loyaltyPointsRequired: 10, totalLoyaltyPointsRequiredForAccess: 500 },
    claimable: false,
  },
  {
    is: 'for a tier that is reached, though its points are spent',
    card: cardWith(600, 10),
    reward: { loyaltyPointsRequired: 10, totalLoyaltyPointsRequiredForAccess: 500 },
    claimable: true,
  },
  {
    is: 'for a tier that is no more',
    card: cardWith(0, 10),
    reward: { loyaltyPointsRequired: 10, totalLoyaltyPointsRequiredForAccess: 250 },
    claimable: true,
  },
])('a reward that is $is', ({ card, reward, claimable }) => {
  expect(canClaim(card, reward, new Date('2015-06-15T20:00'))).toBe(claimable);
});

it('shows cheap rewards first, after one of the current tier', () => {
  const rewards = [
    { id: 'feast', loyaltyPointsRequired: 900, totalLoyaltyPointsRequiredForAccess: 500 },
    { id: 'wine', loyaltyPointsRequired: 300, totalLoyaltyPointsRequiredForAccess: 100 },
    { id: 'cake', loyaltyPointsRequired: 50 },
    { id: 'bread' },
    { id: 'lunch', loyaltyPointsRequired: 400, totalLoyaltyPointsRequiredForAccess: 100 },
  ];
  const order = (totalPoints: number) => mapLoyaltyRewards(cardWith(totalPoints, 0, rewards)).map(({ id }) => id);
  expect(order(0)).toEqual(['bread', 'cake', 'wine', 'lunch', 'feast']);
  expect(order(250)).toEqual(['wine', 'bread', 'cake', 'lunch', 'feast']);
});
