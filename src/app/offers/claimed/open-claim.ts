import type { ClaimedOffer } from 'app/api/models/offer';

/**
 * The inputs for the page of a claimed offer. If the offer isn't redeemed yet, the page gets only its id and reloads
 * it, because the offer may have been redeemed on another device.
 */
export const claimToOpen = (claim: ClaimedOffer) => (claim.activated ? { userOffer: claim } : { id: claim.id });
