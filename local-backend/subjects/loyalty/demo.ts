/*
 * Builds Ann's demo transactions and loyalty cards when the module is loaded. The tables of
 * payments and spendings are first turned into transactions, and the cards are then summed up from
 * those, so balances and history agree. To change a balance, change a table row, not a card. Dates
 * are counted back from today, which keeps the newest payment pending whenever the data is
 * created.
 */
import { daysAgo } from '../shared/demo-dates.ts';
import { publisherWith, venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';
import { businesses, type Business } from './demo-businesses.ts';
import { newLoyaltyCard, newTransaction } from './new-records.ts';

/** Ann's payments with her linked card: the venue, how many days ago, and the amount. The latest is still pending. */
const payments: [venue: string, daysAgo: number, amount: number][] = [
  ['Foxglove', 1, 86],
  ['Salt & Ember', 9, 412.5],
  ['The Blue Room', 11, 95],
  ['Wildflour', 14, 62],
  ['Skyline Nine', 16, 120],
  ['The Blue Room', 23, 64],
  ['Casa Lumen', 26, 268],
  ['Driftwood Social', 31, 58],
  ['The Blue Room', 37, 45],
  ['Foxglove', 44, 72],
  ['Pearl Diver', 52, 355],
  ['The Velvet Anchor', 58, 40],
  ['The Blue Room', 61, 88],
  ['Arch Fifteen', 65, 27],
  ['The Glass Pigeon', 66, 36],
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
  ['Saffron Row', 160, 75],
];

/** The points that Ann has spent on rewards. */
const spendings: [business: Business, daysAgo: number, points: number][] = [
  ['publisher-salt-and-ember', 3, 150],
  ['publisher-night-garden', 5, 120],
];

const news: Business[] = ['publisher-salt-and-ember', 'publisher-night-garden'];
/**
 * This card keeps the points of its payment but gets the status INACTIVE, which payWithCard treats
 * like having no card.
 */
const removed: Business = 'business-saffron-row';

/**
 * Drops the first word of the business id: 'publisher-night-garden' and 5 give
 * 'transaction-night-garden-5'. Two transactions of one business on the same day would get the
 * same id, so give them different ages.
 */
const idOf = (business: Business, age: number) => `transaction-${business.replace(/^\w+-/, '')}-${age}`;

const paid = payments.map(([title, age, amount]) => {
  // The lookup goes by title, so the names in the table must match the venues' titles.
  const { id: entityId, publisherId, city, currency } = venueCalled(title);
  return newTransaction(ann, publisherWith(publisherId), daysAgo(age), {
    id: idOf(publisherId as Business, age),
    type: 'SPEND',
    amount,
    cleared: age > 2,
    entityId,
    currency: currency.code,
    auth: true,
    card: { id: 'card-visa-4242', scheme: 'visa', firstNumbers: '444400', lastNumbers: '4242' },
    location: { id: entityId, city },
  });
});

/**
 * A spending has no venue, so newTransaction sets its entityId to 'na'. The amount is positive
 * although the points leave the card; the type tells the two apart.
 */
const spent = spendings.map(([business, age, amount]) =>
  newTransaction(ann, publisherWith(business), daysAgo(age), {
    id: idOf(business, age),
    type: 'POINTS_SPEND',
    amount,
    cleared: true,
  }),
);

/** Returns Ann's loyalty card of a business, with one point for each unit of money that she has paid. */
function loyaltyCard(publisherId: Business) {
  // Keeps the order of the table, newest first. The card's updatedAt relies on this, as it takes
  // the date of own[0].
  const own = paid.filter((payment) => payment.publisherId === publisherId);
  const cleared = own.filter((payment) => payment.cleared);
  const total = sum(cleared);
  // The creation date, 210 days ago, lies before the oldest payment at 160 days. With a later
  // date, clearPayment would skip the pending payment, as if it belonged to an earlier card.
  return {
    ...newLoyaltyCard(ann, publisherWith(publisherId), daysAgo(210)),
    totalPoints: total,
    totalSpendablePoints: total - sum(spent.filter((spending) => spending.publisherId === publisherId)),
    pendingPoints: sum(own) - total,
    totalSpend: total,
    visits: own.length,
    transactions: own.length,
    notificationsEnabled: news.includes(publisherId),
    status: publisherId === removed ? 'INACTIVE' : 'ACTIVE',
    updatedAt: own[0]?.created ?? daysAgo(30),
  };
}

/**
 * Rounds once, after adding, so that fractions aren't lost payment by payment: 412.5 alone gives
 * 413. An empty list gives 0, which covers a business without payments.
 */
function sum(transactions: { amount: number }[]): number {
  return Math.round(transactions.reduce((total, { amount }) => total + amount, 0));
}

export const records = {
  CardTransactions: [...paid, ...spent],
  LoyaltyCard: businesses.map(loyaltyCard),
};
