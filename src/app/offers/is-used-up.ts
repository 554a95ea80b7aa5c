import type { ClaimedOffer } from 'app/api/models/offer';
import { serverNow } from 'app/core/clock';

const day = 24 * 60 * 60 * 1000;

/** Whether a claimed offer was redeemed more than a day ago. The app then removes it from the user's offers. */
export function isUsedUp({ activated }: ClaimedOffer): boolean {
  return !!activated && serverNow().getTime() - Date.parse(activated) > day;
}
