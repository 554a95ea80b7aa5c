import type { ClaimedOffer } from 'app/api/models/offer';

const minute = 60_000;
const showingTime = 20 * minute;

/** Not used yet, on show for the staff, or over. The last minute on show reads "00:00". */
export type ClaimState = 'unused' | 'showing' | 'void';

export function claimState({ activated }: ClaimedOffer, at = Date.now()): ClaimState {
  if (!activated) return 'unused';
  return at - Date.parse(activated) < showingTime + minute ? 'showing' : 'void';
}

/** In minutes and seconds, from "19:59" on. */
export function timeLeft(activated: string, at = Date.now()): string {
  const seconds = Math.ceil((Date.parse(activated) + showingTime - at) / 1000) - 1;
  return new Date(Math.max(0, seconds) * 1000).toISOString().slice(14, 19);
}
