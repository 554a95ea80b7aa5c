/*
 * Checks which obstacle is reported for a reward, how point balances are compared with prices, and
 * how rewards are ordered. The cases build small cards around one shared list of tiers and pass
 * them to the functions directly, so no component or service is set up. The time is passed in as
 * well, which lets the date cases fix their own "today".
 */
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { canPay, mapLoyaltyRewards, whatIsMissing } from './card-rewards';

/**
 * Tiers are found by their points, so these thresholds matter more than the ids. Only the one at
 * 500 is called Gold, the title that the text for a higher tier must contain.
 */
const tiers = [0, 100, 500].map((pointsRequired) => ({
  id: `${pointsRequired}`,
  title: pointsRequired === 500 ? 'Gold' : 'Member',
  pointsRequired,
}));

/**
 * The two balances differ on purpose: `totalPoints` decides whether a tier is reached,
 * `totalSpendablePoints` whether the price can be paid.
 */
function cardWith(totalPoints: number, totalSpendablePoints: number, rewards: object[] = []): LoyaltyCard {
  return {
    totalPoints,
    totalSpendablePoints,
    rewards: { items: rewards, nextToken: null },
    publisher: { config: { loyaltyConfig: { tiers } } },
  };
}

const gone = 'This offer is no longer available!';
/**
 * Costs little but needs the 500 tier, so a card can fail on the tier while it has plenty of
 * points to spend.
 */
const gold = { loyaltyPointsRequired: 10, totalLoyaltyPointsRequiredForAccess: 500 };

// Some cases also fix the order of the checks. The expired reward costs 10 points and the card has
// none, yet the expiry is reported. With 300 points in total and 1,000 to spend, the tier is what
// is missing. A required tier of 250 matches no entry in `tiers`, so only the price of 10 counts.
it.each([
  { is: 'just affordable', card: cardWith(100, 100), reward: { loyaltyPointsRequired: 100 }, missing: null },
  {
    is: 'one point too expensive',
    card: cardWith(400, 99),
    reward: { loyaltyPointsRequired: 100 },
    missing: '1 point to go',
  },
  { is: 'too expensive', card: cardWith(400, 70), reward: { loyaltyPointsRequired: 100 }, missing: '30 points to go' },
  {
    is: 'too expensive by a fraction of a point',
    card: cardWith(0, 105.3),
    reward: { loyaltyPointsRequired: 120 },
    missing: '14.7 points to go',
  },
  {
    is: 'much too expensive',
    card: cardWith(0, 0),
    reward: { loyaltyPointsRequired: 1200 },
    missing: '1,200 points to go',
  },
  { is: 'free', card: cardWith(0, 0), reward: {}, missing: null },
  { is: 'available from today', card: cardWith(0, 0), reward: { dateAvailable: '2015-06-15' }, missing: null },
  {
    is: 'available from tomorrow',
    card: cardWith(0, 0),
    reward: { dateAvailable: '2015-06-16' },
    missing: 'Available from June 16, 2015',
  },
  { is: 'available until today', card: cardWith(0, 0), reward: { endDate: '2015-06-15' }, missing: null },
  {
    is: 'no longer available',
    card: cardWith(0, 0),
    reward: { loyaltyPointsRequired: 10, endDate: '2015-06-14' },
    missing: gone,
  },
  { is: 'for a higher tier', card: cardWith(300, 1000), reward: gold, missing: 'For Gold members' },
  {
    is: 'for a tier reached with points now spent',
    card: cardWith(600, 10),
    reward: gold,
    missing: null,
  },
  {
    is: 'for a tier that no longer exists',
    card: cardWith(0, 10),
    reward: { ...gold, totalLoyaltyPointsRequiredForAccess: 250 },
    missing: null,
  },
])('for a reward that is $is, returns $missing', ({ card, reward, missing }) => {
  // Without an offset, the time is read in the time zone of the machine that runs the test.
  expect(whatIsMissing(card, reward, new Date('2015-06-15T20:00'))).toBe(missing);
});

// Both balances differ from 105.3 only in the last digits of a floating-point number. Rounding the
// difference to three decimals makes it zero, so neither counts as too little.
it.each([105.30000000000001, 105.29999999999999])('accepts %d points for a reward of 105.3 points', (points) => {
  const [card, reward] = [cardWith(0, points), { loyaltyPointsRequired: 105.3 }];
  expect([canPay(card, reward), whatIsMissing(card, reward, new Date())]).toEqual([true, null]);
});

it('ends a reward for all venues at midnight in the time zone of the business', () => {
  // At this moment it is already midnight, the start of June 16, at the first location below
  // (UTC+12), but 14:00 on June 15 at the second (UTC+2).
  const noon = new Date('2015-06-15T12:00Z');
  const isOver = (lat: number, lon: number) => {
    // The reward passed below has no `entity`, so the first venue of the business supplies the
    // time zone.
    const publisher = { entities: { items: [{ location: { lat, lon } }], nextToken: null } };
    return whatIsMissing({ publisher }, { endDate: '2015-06-15' }, noon) === gone;
  };
  expect([isOver(-36.85, 174.76), isOver(-33.92, 18.42)]).toEqual([true, false]);
});

it('sorts rewards by price, after one of the current tier', () => {
  const rewards = [
    { id: 'feast', loyaltyPointsRequired: 900, totalLoyaltyPointsRequiredForAccess: 500 },
    { id: 'wine', loyaltyPointsRequired: 300, totalLoyaltyPointsRequiredForAccess: 100 },
    { id: 'cake', loyaltyPointsRequired: 50 },
    { id: 'bread' },
    { id: 'lunch', loyaltyPointsRequired: 400, totalLoyaltyPointsRequiredForAccess: 100 },
  ];
  // With 0 points, no reward belongs to the current tier and the order is purely by price: 0, 50,
  // 300, 400, 900. With 250 points, the 100 tier is current: wine, its cheapest reward, moves to
  // the front, while lunch keeps its place by price.
  const order = (totalPoints: number) => mapLoyaltyRewards(cardWith(totalPoints, 0, rewards)).map(({ id }) => id);
  expect(order(0)).toEqual(['bread', 'cake', 'wine', 'lunch', 'feast']);
  expect(order(250)).toEqual(['wine', 'bread', 'cake', 'lunch', 'feast']);
});
