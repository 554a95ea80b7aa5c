import type { ClaimedOffer } from 'app/api/models/offer';
import { serverTime } from 'app/api/server-clock';

const minute = 60_000;
const showingTime = 20 * minute;

/** Not used yet, on show for the staff, or expired. In the last minute on show, the countdown reads "00:00". */
export type ClaimState = 'unused' | 'showing' | 'void';

export function claimState({ activated }: ClaimedOffer, at = serverTime()): ClaimState {
  if (!activated) return 'unused';
  return at - Date.parse(activated) < showingTime + minute ? 'showing' : 'void';
}

/**
 * The time left to show the offer, as minutes and seconds. Starts at "19:59", even if the clock of the device that
 * used it was ahead.
 */
export function timeLeft(activated: string, at = serverTime()): string {
  const seconds = Math.ceil((Date.parse(activated) + showingTime - at) / 1000) - 1;
  return new Date(Math.min(Math.max(0, seconds), 20 * 60 - 1) * 1000).toISOString().slice(14, 19);
}
