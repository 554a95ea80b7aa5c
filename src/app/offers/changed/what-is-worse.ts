import type { SpecialOffer } from 'app/api/models/offer';
import { wallClock } from 'app/core/utils/helpers/place-clock';
import { titleCase } from 'app/core/utils/helpers/text';
import { hoursOn, offerDays } from '../availability/offer-availability';

/** What may put off a user who wanted an offer as it was when they looked. */
type Worsening = 'title' | 'price' | 'days' | 'hours' | 'venues';

/** Nothing else is worth a question, least of all what has become better. */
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

/** Null stands for all that there are. */
const lacks = <Item>(items: Item[] | null, seen: Item[] | null) =>
  !!items && (!seen || seen.some((item) => !items.includes(item)));

/** The ids of the venues at which alone an offer can be used. */
function venuesOf({ availableEntities, entityId }: SpecialOffer): string[] | null {
  if (availableEntities?.length) return availableEntities;
  return entityId && entityId !== 'na' ? [entityId] : null;
}

/** A single minute doesn't count: some write midnight as 23:59. */
function hasFewerHours(offer: SpecialOffer, seen: SpecialOffer): boolean {
  const day = wallClock(null, 0).startOf('day');
  const [hours, hoursSeen] = [offer, seen].map((one) => hoursOn(day, one));
  return hours.start.diff(hoursSeen.start, 'minute') > 1 || hoursSeen.end.diff(hours.end, 'minute') > 1;
}
