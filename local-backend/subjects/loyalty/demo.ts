import { daysAgo } from '../shared/demo-dates.ts';
import { publisherWith, venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';
import { businesses, type Business } from './demo-businesses.ts';

/** What Ann has paid with her linked card: where, how many days ago and how much. The latest has yet to clear. */
const payments: [venue: string, daysAgo: number, amount: number][] = [
  ['Foxglove', 1, 86],
  ['Salt & Ember', 9, 412.5],
  ['The Blue Room', 11, 95],
  ['Skyline Nine', 16, 120],
  ['The Blue Room', 23, 64],
  ['Casa Lumen', 26, 268],
  ['Driftwood Social', 31, 58],
  ['The Blue Room', 37, 45],
  ['Foxglove', 44, 72],
  ['Pearl Diver', 52, 355],
  ['The Velvet Anchor', 58, 40],
  ['The Blue Room', 61, 88],
  ['Skyline Nine', 70, 54],
  ['The Blue Room', 77, 45],
  ['Hare & Vine', 84, 180],
  ['Foxglove', 90, 36],
  ['Driftwood Social', 97, 49],
  ['The Blue Room', 105, 90],
  ['The Velvet Anchor', 112, 40],
  ['Foxglove', 121, 62],
  ['The Blue Room', 130, 45],
  ['Skyline Nine', 138, 66],
  ['The Blue Room', 149, 51],
];

/** The points that she has spent on rewards. */
const spendings: [business: Business, daysAgo: number, points: number][] = [
  ['publisher-salt-and-ember', 3, 150],
  ['publisher-night-garden', 5, 120],
];

function transaction(publisherId: Business, age: number, amount: number, details: object) {
  const created = daysAgo(age);
  return {
    id: `transaction-${publisherId.replace('publisher-', '')}-${age}`,
    userId: ann.id,
    owner: ann.cognitoUsername,
    entityId: 'na',
    publisherId,
    userPublisherId: `${ann.id}#${publisherId}`,
    amount,
    cleared: age > 2,
    brand: { id: publisherId, name: publisherWith(publisherId).businessName, metadata: { publisherId } },
    created,
    updated: created,
    datetime: created,
    ...details,
  };
}

const paid = payments.map(([title, age, amount]) => {
  const { id: entityId, publisherId, city } = venueCalled(title);
  return transaction(publisherId as Business, age, amount, {
    type: 'SPEND',
    entityId,
    userEntityId: `${ann.id}#${entityId}`,
    currency: 'ZAR',
    auth: true,
    card: { id: 'card-visa-4242', scheme: 'visa', firstNumbers: '444400', lastNumbers: '4242' },
    location: { id: entityId, city, countryCode: 'ZAF' },
  });
});

const spent = spendings.map(([publisherId, age, points]) =>
  transaction(publisherId, age, points, { type: 'POINTS_SPEND', cleared: true }),
);

/** One point for each unit of money. */
function loyaltyCard(publisherId: Business) {
  const own = paid.filter((payment) => payment.publisherId === publisherId);
  const cleared = own.filter((payment) => payment.cleared);
  const total = sum(cleared);
  const { businessName, cognitoUsername } = publisherWith(publisherId);
  return {
    id: `${ann.id}#${publisherId}`,
    userId: ann.id,
    userFullName: ann.fullName,
    publisherId,
    businessTitle: businessName,
    entityId: 'na',
    totalPoints: total,
    totalSpendablePoints: total - sum(spent.filter((spending) => spending.publisherId === publisherId)),
    pendingPoints: sum(own) - total,
    totalSpend: total,
    visits: own.length,
    transactions: own.length,
    notificationsEnabled: true,
    subscriptionArns: [],
    pushSubscriptions: [],
    status: 'ACTIVE',
    owner: ann.cognitoUsername,
    owners: [ann.cognitoUsername, cognitoUsername],
    createdAt: daysAgo(210),
    updatedAt: own[0]?.created ?? daysAgo(30),
  };
}

function sum(transactions: { amount: number }[]): number {
  return Math.round(transactions.reduce((total, { amount }) => total + amount, 0));
}

export const records = {
  CardTransactions: [...paid, ...spent],
  LoyaltyCard: businesses.map(loyaltyCard),
};
