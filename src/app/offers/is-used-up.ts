import type { ClaimedOffer } from 'app/api/models/offer';
import { serverNow } from 'app/core/clock';

const day = 24 * 60 * 60 * 1000;

/** A claim stays with the user for a day after it was redeemed. */
export function isUsedUp({ activated }: ClaimedOffer): boolean {
  return !!activated && serverNow().getTime() - Date.parse(activated) > day;
}
