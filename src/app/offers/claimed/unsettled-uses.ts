import type { ClaimedOffer } from 'app/api/models/offer';
import { unsettled } from 'app/core/unsettled';

/** The id of a claim, and the time of its use. The claim is used only if the request has reached the backend. */
export interface SentUse {
  id: string;
  activated: string;
}

/** Saves the uses whose outcome is unknown, by user and claim: the app may be closed before a response arrives. */
export const unsettledUses = unsettled<SentUse>('zelk-use', { id: '', activated: '' });

export const useOf = ({ userId, id }: ClaimedOffer) => `${userId} ${id}`;
