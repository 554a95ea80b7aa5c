import { RecordStatus } from 'app/api/enums/app-enums';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { dayOf } from 'app/core/utils/helpers/place-clock';

/** Whether a user may claim several offers a day. Then the daily limit counts all offers of the business. */
export const isSeveralADay = ({ quantity }: SpecialOffer) => (quantity ?? 0) > 1;

/**
 * Whether the user's `claims` have reached the offer's daily limit. A day is in the venue's time zone, and includes
 * the night after it. A claim counts on the day when it was made and on the day of its use. A claim given back unused
 * doesn't count.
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
