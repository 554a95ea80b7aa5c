/*
 * Remembers the last 20 claims in the device's preferences, with the server's time, and tells
 * whether an offer was claimed there lately.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { serverTime } from 'app/api/server-clock';
import { preferences } from 'app/core/device/preferences';
import { dayjs } from 'app/core/utils/helpers/dates';

/** A claim made on this phone. */
interface RecentClaim {
  id?: string;
  entityId?: string | null;
  publisher?: string | null;
  /** Milliseconds, as text. */
  date: string;
}

const name = 'zelk-redeemed-offers';
const most = 20;

export async function wasClaimedRecently(offerId: string): Promise<boolean> {
  const claims = await preferences.getJson<RecentClaim[]>(name);
  // `diff` cuts off to whole hours: 24 hours and 59 minutes give 24 and still count as recent.
  return !!claims?.some(({ id, date }) => id === offerId && dayjs(serverTime()).diff(Number(date), 'hour') <= 24);
}

/** Keeps only the latest claims. */
export async function addOfferToLocalStore({ id, entityId, publisherId: publisher }: SpecialOffer): Promise<void> {
  const claims = (await preferences.getJson<RecentClaim[]>(name)) ?? [];
  const claim = { id, entityId, publisher, date: String(serverTime()) };
  // New claims go to the end, so the 21st pushes out the oldest.
  await preferences.setJson(name, [...claims, claim].slice(-most));
}
