import type { Entity } from 'app/api/models/entity';
import type { ClaimedOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';

/** What the user says yes to before a claim is used. The `venues` are those at which alone it holds. */
export function questionBeforeUse({ offer, entity, publisher }: ClaimedOffer, venues: Entity[]): [string, string] {
  const question = (about: string, names?: Record<string, unknown>): [string, string] => [
    translate(`PROFILE.MY-OFFERS.ALERTS.AT_VENUE_CHECK.title_${about}`, names),
    translate(`PROFILE.MY-OFFERS.ALERTS.AT_VENUE_CHECK.message_${about}`, names),
  ];
  if (venues.length > 1) return question('these', { venues: venues.map(({ title }) => title).join('\n') });
  const venue = venues[0] ?? entity;
  if (venue) return question('entity', { venue: venue.title });
  // Perks for inviting friends are the operator's, who has no venues.
  if (offer?.type === 'SHARE') return question('anywhere');
  return question('entities', { business: publisher?.businessName });
}
