import type { SpecialOffer } from 'app/api/models/offer';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { titleCase } from 'app/core/utils/helpers/text';
import { hoursOn, offerDays } from '../availability/offer-availability';

/** The parts of an offer that may have become worse since the user opened it. */
type Worsening = 'title' | 'price' | 'days' | 'hours' | 'venues';

/**
 * Lists what is worse about the current `offer` than about the version that the user has `seen`. After any other
 * change, the offer can be claimed without asking the user again.
 */
export function whatIsWorse(seen: SpecialOffer, offer: SpecialOffer): Worsening[] {
  const isWorse: Record<Worsening, boolean> = {
    title: titleCase(offer.title ?? '') !== titleCase(seen.title ?? ''),
    price: (offer.loyaltyPointsRequired ?? 0) > (seen.loyaltyPointsRequired ?? 0),
    days: lacks(offerDays(offer.daysAvailable), offerDays(seen.daysAvailable)),
    hours: hasFewerHours(offer, seen),
    venues: lacks(venuesOf(offer), venuesOf(seen)),
  };
  return (Object.keys(isWorse) as Worsening[]).filter((name) => isWorse[name]);
}

/**
 * Whether the user has `seen` an item that is no longer in `items`. Null instead of a list means that there is no
 * limit, for example that the offer is valid at all venues.
 */
const lacks = <Item>(items: Item[] | null, seen: Item[] | null) =>
  !!items && (!seen || seen.some((item) => !items.includes(item)));

/** The ids of the venues to which an offer is limited. Null if it isn't limited to certain venues. */
function venuesOf({ availableEntities, entityId }: SpecialOffer): string[] | null {
  if (availableEntities?.length) return availableEntities;
  return entityId && entityId !== 'na' ? [entityId] : null;
}

/**
 * Whether the offer starts later or ends earlier in the day than the version that the user has `seen`. Ignores a
 * difference of one minute, since some venues enter midnight as 23:59.
 */
function hasFewerHours(offer: SpecialOffer, seen: SpecialOffer): boolean {
  const day = wallClock(null, 0).startOf('day');
  const [hours, hoursSeen] = [offer, seen].map((one) => hoursOn(day, one));
  return hours.start.diff(hoursSeen.start, 'minute') > 1 || hoursSeen.end.diff(hours.end, 'minute') > 1;
}
