import type { ClaimedOffer } from 'app/api/models/offer';

/**
 * The inputs to open a claim's page with. An unused claim is loaded again, because it may have been used on another
 * device.
 */
export const claimToOpen = (claim: ClaimedOffer) => (claim.activated ? { userOffer: claim } : { id: claim.id });
