import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { dayjs } from 'app/core/utils/helpers/dates';
import { type Place, dateAt, momentAt } from 'app/core/utils/helpers/place-clock';

/** Offers that may be claimed several times a day count all of the business's offers. */
export const isSeveralADay = ({ quantity }: SpecialOffer) => (quantity ?? 0) > 1;

/**
 * Whether the user's `claims` are all that an offer allows: one in 24 hours, or several on a calendar day at the place.
 * A claim counts from when it was made, and again from when it was used.
 */
export function isLimitReached(offer: SpecialOffer, claims: ClaimedOffer[], now: number, place: Place): boolean {
  const isSeveral = isSeveralADay(offer);
  const start = isSeveral ? momentAt(place, dateAt(place, now), 0) : dayjs(now).subtract(24, 'hours');
  const recent = claims.filter(
    ({ offerId, createdAt, activated }) =>
      (isSeveral || offerId === offer.id) &&
      [createdAt, activated].some((time) => time && !dayjs(time).isBefore(start)),
  );
  return recent.length >= Math.max(offer.quantity ?? 1, 1);
}
