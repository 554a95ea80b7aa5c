import type { SpecialOffer } from 'app/api/models/offer';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';

/** What it takes to get an offer: friends to invite, points, or the right day. */
export function offerChips(offer: SpecialOffer): string[] {
  const { sharePointsRequiredForAccess: invites, loyaltyPointsRequired: points, daysAvailable, dateAvailable } = offer;
  if (invites) return invites > 0 ? [`${invites} invites`] : [];
  if (points) return [`${points} Reward Points`];
  const days = daysAvailable?.length ? [dayNames(daysAvailable)] : [];
  return dateAvailable ? [...days, dayjs(dateAvailable).format('MMMM D, YYYY')] : days;
}
