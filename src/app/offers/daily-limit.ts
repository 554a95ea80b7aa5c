import { RecordStatus } from 'app/api/enums/app-enums';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { dayOf } from 'app/core/utils/helpers/place-clock';

/** Offers that may be claimed several times a day count all of the business's offers. */
export const isSeveralADay = ({ quantity }: SpecialOffer) => (quantity ?? 0) > 1;

/**
 * Whether the user's `claims` are all that an offer allows on one day at its venue, the night after it included. A claim
 * counts on the day on which it was made, and again on that of its use; what was given back unused doesn't count.
 */
export function isLimitReached(offer: SpecialOffer, claims: ClaimedOffer[], now: number): boolean {
  const today = dayOf(now, offer.entity);
  const counted = claims.filter(
    ({ offerId, status, createdAt, activated }) =>
      (isSeveralADay(offer) || offerId === offer.id) &&
      (activated || status !== RecordStatus.INACTIVE) &&
      [createdAt, activated].some((time) => time && dayOf(time, offer.entity) === today),
  );
  return counted.length >= Math.max(offer.quantity ?? 1, 1);
}
