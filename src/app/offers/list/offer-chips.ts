/*
 * Picks the labels by precedence: invites hide points, and points hide the days and the first
 * date.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import { firstDayText } from '../availability/offer-availability';

/** The conditions of an offer, as short labels: friends to invite, points, or certain days. */
export function offerChips(offer: SpecialOffer): string[] {
  const { sharePointsRequiredForAccess: invites, loyaltyPointsRequired: points, daysAvailable } = offer;
  // This has to come before the next check, because a negative number is truthy and -1 would
  // otherwise read "-1 invites". Zero or a missing number goes on to the points.
  if (invites && invites < 0) return [];
  if (invites) return [translate(invites === 1 ? 'OFFERS.invite' : 'OFFERS.invites', { count: invites })];
  if (points) return [translate(points === 1 ? 'OFFERS.rewardPoint' : 'OFFERS.rewardPoints', { points })];
  const days = daysAvailable?.length ? [dayNames(daysAvailable)] : [];
  const firstDay = firstDayText(offer);
  return firstDay ? [...days, firstDay] : days;
}
