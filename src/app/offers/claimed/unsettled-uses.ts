import type { ClaimedOffer } from 'app/api/models/offer';
import { unsettled } from 'app/core/unsettled';

/**
 * A request to redeem a claimed offer: the claimed offer's id, and the time when the request was sent. The offer is
 * redeemed only if the request has reached the backend.
 */
export interface SentUse {
  id: string;
  activated: string;
}

/**
 * Saves requests to redeem claimed offers until their outcome is known, because the app may be closed before a response
 * arrives.
 */
export const unsettledUses = unsettled<SentUse>('zelk-use', { id: '', activated: '' });

export const useOf = ({ userId, id }: ClaimedOffer) => `${userId} ${id}`;
