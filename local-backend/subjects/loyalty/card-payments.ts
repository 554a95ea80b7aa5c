import { randomUUID } from 'node:crypto';
import type { RecordStore, StoredRecord } from '../../record-store.ts';
import { sendPush } from '../push/sent-pushes.ts';
import { newLoyaltyCard, newTransaction, type LoyaltyCard, type Transaction } from './new-records.ts';

interface Payment {
  userId: string;
  cardId: string;
  venueId: string;
  amount: number;
}

/**
 * Pays with a linked card. The user gets one point per unit of money, and can spend the points after the payment has
 * cleared. Returns null if the card isn't linked, or if the venue or the business that owns it doesn't exist.
 */
export function payWithCard(store: RecordStore, { userId, cardId, venueId, amount }: Payment): Transaction | null {
  const user = store.get('User', userId);
  const card = ((user?.linkedCards ?? []) as StoredRecord[]).find(({ id }) => id === cardId);
  const venue = store.get('Entity', venueId);
  const publisher = store.get('Publisher', venue?.publisherId);
  if (!user || !card || !venue || !publisher) return null;

  const now = new Date().toISOString();
  const { id, scheme, firstNumbers, lastNumbers } = card;
  const payment = newTransaction(user, publisher, now, {
    id: randomUUID(),
    type: 'SPEND',
    amount,
    cleared: false,
    entityId: venueId,
    currency: (venue.currency as { code: string }).code,
    auth: true,
    card: { id, scheme, firstNumbers, lastNumbers },
    location: { id: venueId, city: venue.city },
  });
  store.transaction(() => {
    const loyaltyCard = loyaltyCardOf(store, payment) ?? newLoyaltyCard(user, publisher, now);
    const { pendingPoints, visits, transactions } = loyaltyCard;
    store.put('CardTransactions', payment);
    store.put('LoyaltyCard', {
      ...loyaltyCard,
      pendingPoints: pendingPoints + amount,
      visits: visits + 1,
      transactions: transactions + 1,
      updatedAt: now,
    });
  });
  tell(store, payment, 'Points on their way', `Thank you for coming to ${String(venue.title)}.`);
  return payment;
}

/** Clears a payment, so that its pending points can be spent. Clearing it again changes nothing. */
export function clearPayment(store: RecordStore, id: string): void {
  const payment = store.get('CardTransactions', id) as Transaction | undefined;
  if (!payment || payment.cleared) return;

  const now = new Date().toISOString();
  const cleared = { ...payment, cleared: true, updated: now };
  store.transaction(() => {
    store.put('CardTransactions', cleared);
    const loyaltyCard = loyaltyCardOf(store, payment);
    // If the user has removed the loyalty card after this payment and started a new one, the new card doesn't contain
    // the payment's points.
    if (!loyaltyCard || loyaltyCard.createdAt > payment.created) return;
    const { pendingPoints, totalPoints, totalSpendablePoints, totalSpend } = loyaltyCard;
    store.put('LoyaltyCard', {
      ...loyaltyCard,
      pendingPoints: pendingPoints - payment.amount,
      totalPoints: totalPoints + payment.amount,
      totalSpendablePoints: totalSpendablePoints + payment.amount,
      totalSpend: totalSpend + payment.amount,
      updatedAt: now,
    });
  });
  tell(store, cleared, 'Your points are here', 'Your evening out has turned into points.');
}

/** Returns the loyalty card for a payment, or undefined if there is none or the user has removed it. */
function loyaltyCardOf(store: RecordStore, { userPublisherId }: Transaction): LoyaltyCard | undefined {
  const card = store.get('LoyaltyCard', userPublisherId) as LoyaltyCard | undefined;
  return card?.status === 'ACTIVE' ? card : undefined;
}

function tell(store: RecordStore, { id, userId, userPublisherId, cleared }: Transaction, title: string, body: string) {
  const extra = { type: 'transaction-points', transactionId: id, cleared };
  sendPush(store, userId, { title, body, route: ['loyalty', userPublisherId], extra });
}
