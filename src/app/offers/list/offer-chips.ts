import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { dateText, dayNames } from 'app/core/utils/helpers/date-texts';

/** What it takes to get an offer: friends to invite, points, or the right day. */
export function offerChips(offer: SpecialOffer): string[] {
  const { sharePointsRequiredForAccess: invites, loyaltyPointsRequired: points, daysAvailable, dateAvailable } = offer;
  if (invites && invites < 0) return [];
  if (invites) return [translate(invites === 1 ? 'OFFERS.invite' : 'OFFERS.invites', { count: invites })];
  if (points) return [translate(points === 1 ? 'OFFERS.rewardPoint' : 'OFFERS.rewardPoints', { points })];
  const days = daysAvailable?.length ? [dayNames(daysAvailable)] : [];
  return dateAvailable ? [...days, dateText(dateAvailable, translate('OFFERS.AVAILABILITY.dateFormat'))] : days;
}
