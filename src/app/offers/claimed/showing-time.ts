import type { ClaimedOffer } from 'app/api/models/offer';
import { serverTime } from 'app/api/server-clock';

const minute = 60_000;
const showingTime = 20 * minute;

/**
 * The state of a claimed offer: not redeemed yet, valid for showing to the staff, or expired. A redeemed offer expires
 * after 21 minutes: the countdown takes 20 minutes, and then stays at "00:00" for one more.
 */
export type ClaimState = 'unused' | 'showing' | 'void';

export function claimState({ activated }: ClaimedOffer, at = serverTime()): ClaimState {
  if (!activated) return 'unused';
  return at - Date.parse(activated) < showingTime + minute ? 'showing' : 'void';
}

/**
 * The time left to show a redeemed offer to the staff, as minutes and seconds. At most "19:59", even if the clock of
 * the device that redeemed the offer was ahead.
 */
export function timeLeft(activated: string, at = serverTime()): string {
  const seconds = Math.ceil((Date.parse(activated) + showingTime - at) / 1000) - 1;
  return new Date(Math.min(Math.max(0, seconds), 20 * 60 - 1) * 1000).toISOString().slice(14, 19);
}
