import type { ClaimedOffer } from 'app/api/models/offer';
import { unsettled } from 'app/core/unsettled';

/** A claim, and the moment from which it counts as used if the backend has heard of it. */
export interface SentUse {
  id: string;
  activated: string;
}

/** The uses of which nobody knows yet what became, by user and claim: the app may end before an answer comes. */
export const unsettledUses = unsettled<SentUse>('zelk-use', { id: '', activated: '' });

export const useOf = ({ userId, id }: ClaimedOffer) => `${userId} ${id}`;
