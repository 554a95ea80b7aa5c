import type { SpecialOffer } from 'app/api/models/offer';
import { serverNow } from 'app/core/clock';
import { type Place, wallClock } from 'app/core/utils/helpers/place-clock';
import { dayIn, hoursOn } from './offer-availability';

/**
 * Whether the last day of an offer is over; most have none. It counts to its end, and hours after midnight to the evening
 * before, by the clock at the offer's venue or at another `place`. What was claimed by then can still be used.
 */
export function hasEnded(offer: SpecialOffer, at: Date, place: Place | null | undefined = offer.entity): boolean {
  const lastDay = dayIn(offer.endDate, place);
  if (!lastDay) return false;
  const clock = wallClock(place, at);
  const yesterday = clock.startOf('day').subtract(1, 'day');
  const isNight = hoursOn(yesterday, offer).end.isAfter(clock);
  return lastDay < (isNight ? yesterday : clock).format('YYYY-MM-DD');
}

/** Leaves out what is over. */
export const currentOffers = (offers: SpecialOffer[] = [], place?: Place | null): SpecialOffer[] =>
  offers.filter((offer) => !hasEnded(offer, serverNow(), place));
