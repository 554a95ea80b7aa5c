import type { ClaimedOffer } from 'app/api/models/offer';
import { serverNow } from 'app/core/clock';

const day = 24 * 60 * 60 * 1000;

/** Whether a claim was used more than a day ago. Until then, the user keeps it. */
export function isUsedUp({ activated }: ClaimedOffer): boolean {
  return !!activated && serverNow().getTime() - Date.parse(activated) > day;
}
