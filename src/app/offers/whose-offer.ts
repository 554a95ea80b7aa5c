import type { Entity } from 'app/api/models/entity';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import type { Publisher } from 'app/api/models/publisher';

/** The offer with what the screen that shows it knows of its venue and its business. */
export function withOwners(offer: SpecialOffer, entity?: Entity | null, publisher?: Publisher | null): SpecialOffer {
  return {
    ...offer,
    entity: entity?.id === offer.entityId ? { ...entity, ...offer.entity } : offer.entity,
    publisher: publisher?.id === offer.publisherId ? { ...publisher, ...offer.publisher } : offer.publisher,
  };
}

/** The offer behind a claim, which knows where it can be used. */
export const claimedOffer = ({ offer, entity, publisher }: ClaimedOffer): SpecialOffer => ({
  ...offer,
  entity,
  publisher,
});
