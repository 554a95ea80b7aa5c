import type { SpecialOffer } from 'app/api/models/offer';
import { serverNow } from 'app/core/clock';
import { type Place, wallClock } from 'app/core/utils/helpers/place-clock';
import { dayIn, hoursOn } from './offer-availability';

/**
 * Whether the offer's last day is over, in the time zone of `place` (by default, the offer's venue). If the offer's
 * hours go past midnight, its last day lasts until they end. A user who has claimed the offer can still redeem
 * it later.
 */
export function hasEnded(offer: SpecialOffer, at: Date, place: Place | null | undefined = offer.entity): boolean {
  const lastDay = dayIn(offer.endDate, place);
  if (!lastDay) return false;
  const clock = wallClock(place, at);
  const yesterday = clock.startOf('day').subtract(1, 'day');
  const isNight = hoursOn(yesterday, offer).end.isAfter(clock);
  return lastDay < (isNight ? yesterday : clock).format('YYYY-MM-DD');
}

/** Returns the offers that haven't ended. */
export const currentOffers = (offers: SpecialOffer[] = [], place?: Place | null): SpecialOffer[] =>
  offers.filter((offer) => !hasEnded(offer, serverNow(), place));
