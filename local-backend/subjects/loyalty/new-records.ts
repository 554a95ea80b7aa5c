import type { StoredRecord } from '../../record-store.ts';

interface Owner {
  id: string;
  cognitoUsername?: unknown;
}

/** Creates a loyalty card without points, for a user's first payment at a business. */
export function newLoyaltyCard(user: Owner, publisher: StoredRecord, createdAt: string) {
  return {
    id: `${user.id}#${publisher.id}`,
    userId: user.id,
    publisherId: publisher.id,
    businessTitle: publisher.businessName,
    entityId: 'na',
    totalPoints: 0,
    totalSpendablePoints: 0,
    pendingPoints: 0,
    totalSpend: 0,
    visits: 0,
    transactions: 0,
    notificationsEnabled: false,
    subscriptionArns: [],
    pushSubscriptions: [],
    status: 'ACTIVE',
    owner: user.cognitoUsername,
    owners: [user.cognitoUsername, publisher.cognitoUsername],
    createdAt,
    updatedAt: createdAt,
  };
}

export type LoyaltyCard = ReturnType<typeof newLoyaltyCard>;

interface Details {
  id: string;
  type: 'SPEND' | 'POINTS_SPEND';
  /** The amount of money, or the number of points spent. */
  amount: number;
  cleared: boolean;
  /** The venue's id, if the payment was made at a venue. */
  entityId?: unknown;
  [field: string]: unknown;
}

export function newTransaction(user: Owner, publisher: StoredRecord, created: string, details: Details) {
  const { entityId = 'na' } = details;
  return {
    userId: user.id,
    owner: user.cognitoUsername,
    publisherId: publisher.id,
    userEntityId: `${user.id}#${String(entityId)}`,
    userPublisherId: `${user.id}#${publisher.id}`,
    brand: { id: publisher.id, name: publisher.businessName, metadata: { publisherId: publisher.id } },
    created,
    updated: created,
    datetime: created,
    ...details,
    entityId,
  };
}

export type Transaction = ReturnType<typeof newTransaction>;
