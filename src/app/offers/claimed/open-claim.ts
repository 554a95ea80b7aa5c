import type { ClaimedOffer } from 'app/api/models/offer';

/** How a claim is handed to its page. One that isn't used yet is read again: it may have been used by now. */
export const claimToOpen = (claim: ClaimedOffer) => (claim.activated ? { userOffer: claim } : { id: claim.id });
