/*
 * Handles two requests from the app: claiming a reward with loyalty points, and unlinking a
 * payment card. Both read their input from a string, settle through actingUser whose records to
 * use, and answer refusals with a status code and a message. The checks come before the first
 * write, so a refused request leaves the store as it was.
 */
import { randomUUID } from 'node:crypto';
import type { Context } from '../../graphql/resolver.ts';
import { actingUser, readInput, reply } from '../server-functions.ts';
import { newTransaction } from './new-records.ts';

interface Claim {
  rewardId: string;
  user: { id: string; cognitoUsername: string };
}

export const operations = {
  // The order of the checks decides which message the user sees: reward, date, loyalty card, tier,
  // then price. Each claim gets a random id, so claiming the same reward again costs its points
  // again.
  claimLoyaltyReward({ input }: { input: string }, { store, user }: Context): string {
    const claim = readInput<Claim>(input, 'lowerCase');
    const { id: userId, username } = actingUser(user, { id: claim.user.id, username: claim.user.cognitoUsername });
    const reward = store.get('SpecialOffer', claim.rewardId);
    if (reward?.type !== 'REWARD' || reward.status !== 'ACTIVE')
      return reply(404, 'This reward is no longer available.');
    const { publisherId, entityId, dateAvailable } = reward;
    // Compares with the start of the day in the server's time zone, so a reward dated 14:30 can be
    // claimed from midnight that day. A reward without a date skips this check.
    if (dateAvailable && new Date(String(dateAvailable)).setHours(0, 0, 0, 0) > Date.now()) {
      return reply(400, 'This reward is not available yet.');
    }
    const card = store.get('LoyaltyCard', `${userId}#${publisherId}`);
    const publisher = store.get('Publisher', publisherId);
    if (card?.status !== 'ACTIVE' || !publisher) return reply(400, 'You need a loyalty card to claim this reward.');

    // Use the price of the stored reward, never one from the request.
    const price = Number(reward.loyaltyPointsRequired ?? 0);
    const points = Number(card.totalSpendablePoints ?? 0);
    // Tiers depend on all points ever collected, not on those left. With 600 collected and 100
    // left, a tier of 500 is open, but a price of 150 is still 50 points too high.
    if (Number(card.totalPoints ?? 0) < Number(reward.totalLoyaltyPointsRequiredForAccess ?? 0)) {
      return reply(400, 'This reward is for members of a higher tier.');
    }
    // Round, since sums of fractions are slightly off.
    const missing = Math.round((price - points) * 1000) / 1000;
    if (missing > 0) return reply(400, `You need ${missing} more points for this reward.`);

    const now = new Date();
    // The charge, the transaction and the claim belong together, so they are written in one
    // transaction. The first two store the time as ISO text, the claim as milliseconds.
    const claimed = store.transaction(() => {
      const updatedAt = now.toISOString();
      // Lowers the spendable points and leaves totalPoints alone, so that spending never costs the
      // user a tier.
      store.put('LoyaltyCard', { ...card, totalSpendablePoints: points - price, updatedAt });
      const spending = { id: randomUUID(), type: 'POINTS_SPEND', amount: price, cleared: true, entityId } as const;
      store.put('CardTransactions', newTransaction(claim.user, publisher, updatedAt, spending));
      return store.put('ClaimedOffer', {
        id: randomUUID(),
        userId,
        offerId: reward.id,
        entityId,
        publisherId,
        type: 'REWARD',
        status: 'ACTIVE',
        activated: null,
        owners: [username, publisher.cognitoUsername],
        createdAt: now.getTime(),
        updatedAt: now.getTime(),
      });
    });
    return reply(200, JSON.stringify(claimed));
  },

  // Unlinking stops further payments with this card from earning points, since payWithCard looks
  // for it in this list. Loyalty cards and earlier payments stay, and a pending payment can still
  // clear.
  fidelRemoveUserCard({ input }: { input: string }, { store, user }: Context): string {
    const { cardId, userId } = readInput<{ cardId: string; userId: string }>(input, 'lowerCase');
    const record = store.get('User', actingUser(user, { id: userId }).id);
    const linkedCards = (record?.linkedCards ?? []) as { id: string }[];
    if (!record || !linkedCards.some(({ id }) => id === cardId)) return reply(404, 'This card is not linked.');
    store.put('User', { ...record, linkedCards: linkedCards.filter(({ id }) => id !== cardId) });
    return reply(200, 'Card removed');
  },
};
