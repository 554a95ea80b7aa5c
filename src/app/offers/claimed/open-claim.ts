import type { ClaimedOffer } from 'app/api/models/offer';

/** How a claim is handed to its page: one that isn't used yet is read again, since it may be by now. */
export const claimToOpen = (claim: ClaimedOffer) => (claim.activated ? { userOffer: claim } : { id: claim.id });
