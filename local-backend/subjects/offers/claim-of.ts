import type { StoredRecord } from '../../record-store.ts';

interface Claimant {
  id: string;
  cognitoUsername?: unknown;
}

/** Creates the record of an offer that a user has claimed. The app lists these offers under "My Rewards". */
export function claimOf(offer: StoredRecord, { id: userId, cognitoUsername }: Claimant, createdAt: number) {
  const { id: offerId, type, entityId, publisherId } = offer;
  return {
    id: `${userId}-${offerId}`,
    userId,
    offerId,
    entityId,
    publisherId,
    type: type === 'REWARD' ? 'REWARD' : 'PERK',
    status: 'ACTIVE',
    activated: null,
    owners: [cognitoUsername],
    createdAt,
    updatedAt: createdAt,
  };
}
