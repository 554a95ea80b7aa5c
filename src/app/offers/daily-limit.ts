import { RecordStatus } from 'app/api/enums/app-enums';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { dayOf } from 'app/core/utils/helpers/place-clock';

/** Whether the offer's daily limit is above one. The limit then applies to all offers of the business together. */
export const isSeveralADay = ({ quantity }: SpecialOffer) => (quantity ?? 0) > 1;

/**
 * Whether the user's `claims` have reached the offer's daily limit. A claimed offer counts on the day when it was
 * claimed and on the day when it was redeemed, but not if the user has removed it without redeeming it. A day lasts
 * until 6:00 the next morning, in the venue's time zone.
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
