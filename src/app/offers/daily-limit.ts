import { RecordStatus } from 'app/api/enums/app-enums';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { dayOf } from 'app/core/utils/helpers/place-clock';

/**
 * Whether the daily limit counts all offers of the business together. It does if it is above one. A limit of one counts
 * only this offer.
 */
export const isSeveralADay = ({ quantity }: SpecialOffer) => (quantity ?? 0) > 1;

/** Whether the user has reached the offer's daily limit. Counts the `claims` that were made or redeemed today. */
export function isLimitReached(offer: SpecialOffer, claims: ClaimedOffer[], now: number): boolean {
  // A day lasts until 6:00 the next morning, in the venue's time zone.
  const today = dayOf(now, offer.entity);
  const counted = claims.filter(
    ({ offerId, status, createdAt, activated }) =>
      (isSeveralADay(offer) || offerId === offer.id) &&
      // Don't count an offer that the user has removed without redeeming it.
      (activated || status !== RecordStatus.INACTIVE) &&
      [createdAt, activated].some((time) => time && dayOf(time, offer.entity) === today),
  );
  return counted.length >= Math.max(offer.quantity ?? 1, 1);
}
