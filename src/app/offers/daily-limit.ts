import { RecordStatus } from 'app/api/enums/app-enums';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { dayOf } from 'app/core/utils/helpers/place-clock';

/** Whether the offer's daily limit is above one. The limit then applies to all offers of the business together. */
export const isSeveralADay = ({ quantity }: SpecialOffer) => (quantity ?? 0) > 1;

/**
 * Whether the user's `claims` have reached the offer's daily limit. A day is in the venue's time zone, and includes the
 * night after it. A claimed offer counts on the day when it was claimed and on the day when it was redeemed. It doesn't
 * count if the user has removed it without redeeming it.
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
