import type { ClaimedOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import type { VenuesForUse } from '../offers.service';

/**
 * The title and text of the alert that asks whether the user is at a venue where the offer can be redeemed. The alert
 * names the `venues` if they have loaded.
 */
export function questionBeforeUse(
  { offer, entity, publisher }: ClaimedOffer,
  venues: VenuesForUse | null,
): [string, string] {
  const { known, areAll } = venues ?? { known: [], areAll: !offer?.availableEntities?.length };
  const question = (about: string, names?: Record<string, unknown>): [string, string] => [
    translate(`PROFILE.MY-OFFERS.ALERTS.AT_VENUE_CHECK.title_${about}`, names),
    translate(`PROFILE.MY-OFFERS.ALERTS.AT_VENUE_CHECK.message_${about}`, names),
  ];
  if (areAll && known.length > 1) return question('these', { venues: known.map(({ title }) => title).join('\n') });
  const venue = known[0] ?? entity;
  if (areAll && venue) return question('entity', { venue: venue.title });
  // The alert names no venue for rewards for inviting friends: they come from the app's operator, who has no venues.
  if (offer?.type === 'SHARE') return question('anywhere');
  return question('entities', { business: publisher?.businessName });
}
